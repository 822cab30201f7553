import { choose, expect, logIn, test } from './support';

test('a currency that no payment account takes is taken on only after a warning, and can be fixed', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  await backend.setProvider('paypal', 'accepting', user.sessionToken);
  await logIn(page, user);
  const named = (label: string) =>
    page.getByLabel(label, { exact: true }).filter({ visible: true });
  const pick = async (currency: string) => {
    await named('Currency chooser').click();
    await page.getByText(currency, { exact: true }).click();
  };
  const prompt = page.getByRole('dialog');

  await page.getByLabel('Settings', { exact: true }).first().click();
  await named('Locale button').click();
  await pick('GBP (£)');
  await expect(prompt).toContainText('Heads-up on Currency change');
  await page.keyboard.press('Escape');
  await expect(prompt).toHaveCount(0);
  await expect(named('Currency chooser')).toHaveText('USD');

  await pick('GBP (£)');
  await prompt.getByText('Continue').click();
  await choose(page, 'OK');
  await expect(prompt).toHaveCount(0);
  await expect(named('Currency chooser')).toHaveText('GBP');

  await pick('USD ($)');
  await expect(prompt).toContainText('Unlock Online Payments');
  await prompt.getByText('Switch Currency').click();
  await choose(page, 'OK');
  await expect(named('Currency chooser')).toHaveText('USD');
});
