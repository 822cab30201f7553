import type { Page } from '@playwright/test';
import { ConsentStatus, ConsentType } from '../src/domain/consent';
import { DOUBLE_TAP } from '../src/platform/doubleTap';
import { anAddress, aPicture, expect, seen, sessionOf, test } from './support';

/** Pages beside the shown one stay in the document, out of reach. */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const answer = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });
async function goOn(page: Page): Promise<void> {
  // People look at a step first: of two clicks in a quick row the second doesn't count.
  await page.waitForTimeout(DOUBLE_TAP + 50);
  await button(page, 'Continue').click();
}

async function signUp(page: Page): Promise<void> {
  // An address must not lead anybody new away from the guide.
  await page.goto('/expenses');
  await seen(page, 'Sign Up').click();
  await page.getByLabel('Sign Up Email Field').fill(anAddress());
  await page.getByLabel('Sign Up Password Field').fill('secret1');
  await page.getByTestId('account-consent-checkbox').click();
  await page.getByLabel('Sign Up Button').click();
  await expect(seen(page, 'Business name field')).toBeVisible();
}

async function fillDetails(page: Page): Promise<void> {
  await seen(page, 'Business name field').fill('Greenfield Gardens');
  await seen(page, 'Business address field').pressSequentially('12 Orchard Lane');
  await button(page, '12 Orchard Lane, Fairview, OR, USA').click();
  await expect(seen(page, 'Business address field')).toHaveValue(
    '12 Orchard Lane, Fairview, OR, USA',
  );
  await seen(page, 'Business phone field').fill('212 555 01');
  await expect(page.getByText('Invalid phone number')).toBeVisible();
  await seen(page, 'Business phone field').fill('212 555 0147');
  await seen(page, 'Business industry field').pressSequentially('acc');
  await expect(page.getByTestId('industry-autocomplete-results')).toHaveText(
    'AccountantAccounting firmAccounting school',
  );
  await expect(button(page, 'Continue')).toBeDisabled();
  // By keyboard: the focus moves into the list without closing it.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(seen(page, 'Business industry field')).toHaveValue('Accountant');
}

async function pickLogo(page: Page): Promise<void> {
  const choosing = page.waitForEvent('filechooser');
  await button(page, 'Choose Image').click();
  await page.getByRole('dialog').getByText('Select a photo').click();
  await (await choosing).setFiles(await aPicture(page, 'logo.jpg'));
  await expect(button(page, 'Change Image')).toBeVisible();
}

/** Goes through all the first questions, up to the invitation to write an invoice. */
async function answerAll(page: Page): Promise<void> {
  await fillDetails(page);
  await goOn(page);
  await answer(page, '2 - 4').click();
  await goOn(page);
  await answer(page, 'Prefer not to answer').click();
  await goOn(page);
  await pickLogo(page);
  await goOn(page);
  await expect(page.getByText('Suggested template for you')).toBeVisible();
  await goOn(page);
}

test('somebody new gets from the welcome to a saved first invoice', async ({
  page,
  backend,
  setOffline,
}) => {
  await signUp(page);
  await fillDetails(page);
  await goOn(page);
  await answer(page, '5 - 9').click();
  await goOn(page);
  await expect(button(page, 'Continue')).toBeDisabled();
  await answer(page, '$5,000 – $10,000').click();
  await goOn(page);
  await pickLogo(page);
  await goOn(page);
  await expect(page.getByText('Suggested template for you')).toBeVisible();
  await goOn(page);

  await setOffline(true);
  await seen(page, 'Create New Invoice Button').click();
  await expect(page.getByRole('alertdialog')).toContainText('network error');
  await page.getByRole('alertdialog').getByText('OK').click();
  await setOffline(false);
  await seen(page, 'Create New Invoice Button').click();

  // The guide lets only the section be used that it is about.
  await expect(page.getByTestId('onBoardStep')).toBeVisible();
  await seen(page, 'Invoice client').click();
  await seen(page, 'Client name field').fill('Acme Ltd');
  await seen(page, 'Client back').click();
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill('Mowing');
  await seen(page, 'Invoice item rate field').fill('35');
  await seen(page, 'Invoice item back').click();
  await expect(page.getByTestId('onBoardStep')).toBeHidden();
  await page.getByTestId('invoiceBackButton').click();
  await expect(seen(page, 'INV0001')).toContainText('$35.00');

  // The box ticked at sign-up still counts, though nobody asked again.
  const session = await sessionOf(page);
  const api = '/api/v3/app';
  const { userId } = (await backend.call('POST', `${api}/get-user-id`, {}, session)) as {
    userId: string;
  };
  const address = `${api}/account-consent/${ConsentType.EMAIL_PROMOTIONAL}/${userId}`;
  expect(await backend.call('GET', address, undefined, session)).toEqual({
    consent: ConsentStatus.CONSENT_GIVEN,
  });

  await page.reload();
  await expect(seen(page, 'INV0001')).toBeVisible();
});

for (const [place, hasOtherTab] of [
  ['in the only tab', false],
  ['beside another tab', true],
] as const) {
  test(`somebody new stays signed in on a slow line, ${place}`, async ({ page, context }) => {
    // Each answer takes its own time, so that they also come in another order than they were asked for.
    await context.route(/\/(api|parse)\//, async route => {
      const reply = await route.fetch().catch(() => undefined);
      await new Promise(resolve => setTimeout(resolve, 700 + Math.random() * 800));
      // The page may be gone by now.
      await (reply ? route.fulfill({ response: reply }) : route.abort()).catch(() => undefined);
    });
    await page.goto('/');
    await seen(page, 'Sign Up').click();
    await page.getByLabel('Sign Up Email Field').waitFor();
    const guest = await sessionOf(page);
    if (hasOtherTab) await (await context.newPage()).goto('/');
    await page.getByLabel('Sign Up Email Field').fill(anAddress());
    await page.getByLabel('Sign Up Password Field').fill('secret1');
    await page.getByLabel('Sign Up Button').click();
    await answerAll(page);
    await seen(page, 'Create New Invoice Button').click();
    await expect(page.getByTestId('onBoardStep')).toBeVisible();
    expect(await sessionOf(page)).not.toBe(guest);
    await page.goto('/settings/business');
    await expect(seen(page, 'Business name field')).toHaveValue('Greenfield Gardens');
  });
}

test('whoever leaves in the middle finds the last answers again', async ({ page }) => {
  await signUp(page);
  await page.reload();
  await fillDetails(page);
  await page.reload();
  await expect(seen(page, 'Business name field')).toHaveValue('Greenfield Gardens');
  await expect(seen(page, 'Business address field')).toHaveValue(/^12 Orchard Lane/);
  await expect(seen(page, 'Business phone field')).toHaveValue('212 555 0147');
  await goOn(page);
  await expect(answer(page, '2 - 4')).toBeVisible();

  // Each time the step opens that was gone on from last, filled in.
  await page.reload();
  await expect(seen(page, 'Business name field')).toHaveValue('Greenfield Gardens');
  await expect(seen(page, 'Business phone field')).toHaveValue('212 555 0147');
  await goOn(page);
  await answer(page, '2 - 4').click();
  await goOn(page);
  await answer(page, 'Prefer not to answer').click();

  await page.reload();
  await expect(answer(page, '2 - 4')).toBeChecked();
  await goOn(page);
  await answer(page, 'Prefer not to answer').click();
  await goOn(page);
  await pickLogo(page);

  await page.reload();
  await expect(answer(page, 'Prefer not to answer')).toBeChecked();
  await goOn(page);
  await expect(page.getByTestId('photo')).toBeVisible();
  await goOn(page);
  await expect(page.getByText('Suggested template for you')).toBeVisible();

  await page.reload();
  await expect(button(page, 'Change Image')).toBeVisible();
  await goOn(page);
  await expect(page.getByText('Suggested template for you')).toBeVisible();
  await goOn(page);
  await expect(seen(page, 'Create New Invoice Button')).toBeVisible();

  await page.reload();
  await expect(page.getByText('Suggested template for you')).toBeVisible();
});

test('online payments can be set up among the first questions', async ({ page }) => {
  // For this page alone: other tests run beside it.
  await page.route(/\/api\/v1\/(flags|identities)/, async route => {
    const reply = await route.fetch();
    const answer = await reply.json();
    const flags = Array.isArray(answer) ? answer : answer.flags;
    const feature = { id: 999, name: 'front_load_onboarding', type: 'STANDARD' };
    flags.push({ id: 999, feature, enabled: true, feature_state_value: null });
    await route.fulfill({ response: reply, json: answer });
  });
  await signUp(page);
  await answerAll(page);

  const landingPage = page.waitForEvent('popup');
  await button(page, 'Set Up Online Payments').click();
  await (await landingPage).waitForURL(/origin=mobile-onboarding/);
  await expect(seen(page, 'Create New Invoice Button')).toBeVisible();
});
