import { generateData } from '../scripts/lib/generateData';
import { fillAccount } from '../scripts/lib/fillAccount';
import type { Page } from '@playwright/test';
import { aPicture, choose, expect, logIn, seen, sent, test } from './support';

/** The start picture is an image too, so it has to be the photo's own. */
const widthOfPicture = (page: Page) =>
  page
    .getByTestId('photo')
    .locator('img')
    .evaluate((image: HTMLImageElement) => image.naturalWidth);

/** Adds the picture to the account's only document. */
async function addPhoto(page: Page): Promise<void> {
  await page
    .getByText(/(INV|EST)00\d\d/)
    .first()
    .click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByLabel('Invoice add photo').click();
  await page.getByText('Select photos').click();
  // Larger than the app keeps them.
  await (await choosing).setFiles(await aPicture(page, 'wall.jpg', [3000, 2000]));
  await expect.poll(() => widthOfPicture(page)).toBe(2048);
}

test('a picture added on one device is shrunk, sent and shown on another', async ({
  page,
  backend,
  browser,
}) => {
  const user = await backend.newUser();
  const data = generateData({ clients: 1, items: 1, documents: 1, now: new Date() });
  await fillAccount(backend.url, user.sessionToken, data);
  await logIn(page, user);
  // It goes up behind the user's back, so it may take a moment.
  const isSent = sent(page, 'Invoice');
  await addPhoto(page);
  await seen(page, 'Invoice photo back').click();
  await isSent;

  const other = await browser.newPage();
  await logIn(other, user);
  await other
    .getByText(/(INV|EST)00\d\d/)
    .first()
    .click();
  await other.getByText('Photo #1').click();
  await expect.poll(() => widthOfPicture(other)).toBe(2048);
  await other.close();
});

test('a second device has the logo offline, and a quiet field for a photo until it is back', async ({
  page,
  backend,
  browser,
}) => {
  const user = await backend.newUser();
  const data = generateData({ clients: 1, items: 1, documents: 1, now: new Date() });
  await fillAccount(backend.url, user.sessionToken, data);
  await logIn(page, user);
  await page.goto('/settings');
  await seen(page, 'Business info button').click();
  const choosing = page.waitForEvent('filechooser');
  await seen(page, 'Select photo button').click();
  await choose(page, 'Select a photo');
  await (await choosing).setFiles(await aPicture(page, 'logo.jpg', [300, 150]));
  await expect(page.getByTestId('photo')).toBeVisible();
  const isLogoSent = sent(page, 'Setting');
  await seen(page, 'Business info back').click();
  await isLogoSent;
  await page.goto('/');
  // A fast sync sends it before the photo is left.
  const isPhotoSent = sent(page, 'Invoice');
  await addPhoto(page);
  await seen(page, 'Invoice photo back').click();
  await isPhotoSent;

  const other = await browser.newPage();
  await logIn(other, user);
  const openPreview = () => other.getByTestId('invoicePreviewTab').click();
  /** The page holds copies of itself, by which it measures. */
  const pictures = async () => {
    const widths = await other
      .getByTestId('invoicePreviewWebView')
      .frameLocator('iframe')
      .last()
      .locator('img')
      .evaluateAll(images => images.map(image => (image as HTMLImageElement).naturalWidth));
    return [...new Set(widths)];
  };
  // The browser has what draws pages from then on.
  await other.getByTestId('New invoice').click();
  await openPreview();
  await expect.poll(pictures).toEqual([300]);
  await seen(other, 'Invoice back').click();
  await other.context().setOffline(true);
  await other
    .getByText(/INV00\d\d/)
    .first()
    .click();
  await openPreview();
  await expect.poll(pictures).toEqual([300, 400]);
  await other.context().setOffline(false);
  await expect.poll(pictures).toEqual([300, 2048]);
  await other.close();
});

test('a picture shows in every tab, and comes back after the browser cleared it away', async ({
  page,
  context,
  backend,
}) => {
  const user = await backend.newUser();
  const data = generateData({ clients: 1, items: 1, documents: 1, now: new Date() });
  await fillAccount(backend.url, user.sessionToken, data);
  await logIn(page, user);
  const other = await context.newPage();
  await other.goto('/');
  await expect(other.getByText(/(INV|EST)00\d\d/).first()).toBeVisible();

  const isSent = sent(page, 'Photo');
  await addPhoto(page);
  await isSent;
  await other
    .getByText(/(INV|EST)00\d\d/)
    .first()
    .click();
  await other.getByText('Photo #1').click();
  await expect.poll(() => widthOfPicture(other)).toBe(2048);

  await page.close();
  await other.evaluate(
    () =>
      new Promise(resolve => {
        const opening = indexedDB.open('fennimar-files');
        opening.onsuccess = () => {
          const change = opening.result.transaction('files', 'readwrite');
          change.objectStore('files').clear();
          change.oncomplete = resolve;
        };
      }),
  );
  await other.reload();
  await other.getByText('Photo #1').click();
  await expect.poll(() => widthOfPicture(other)).toBe(2048);
});

test('what has no ground of its own keeps none as a logo, and gets a white one as a photo', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  const picture = page.getByTestId('photo').locator('img');
  /** Red, green, blue and opacity of the picture's blank half. */
  const ground = () =>
    picture.evaluate(async (image: HTMLImageElement) => {
      await image.decode();
      const context = document.createElement('canvas').getContext('2d')!;
      context.drawImage(image, 0, 0);
      return [...context.getImageData(image.naturalWidth - 5, 5, 1, 1).data];
    });
  await page.goto('/settings');
  await seen(page, 'Business info button').click();
  let shown: string | null = null;
  for (const name of ['logo.png', 'logo.webp']) {
    const choosing = page.waitForEvent('filechooser');
    await seen(page, 'Select photo button').click();
    await choose(page, 'Select a photo');
    await (await choosing).setFiles(await aPicture(page, name));
    await expect(picture).not.toHaveAttribute('src', shown ?? '');
    expect(await ground()).toEqual([0, 0, 0, 0]);
    shown = await picture.getAttribute('src');
  }

  const isLogoSent = sent(page, 'Setting');
  await seen(page, 'Business info back').click();
  await isLogoSent;
  await page.goto('/');
  await page.getByTestId('New invoice').click();
  const choosing = page.waitForEvent('filechooser');
  await seen(page, 'Invoice add photo').click();
  await choose(page, 'Select photos');
  await (await choosing).setFiles(await aPicture(page, 'door.webp'));
  expect(await ground()).toEqual([255, 255, 255, 255]);
});

test('a photo on its way into a document takes nobody away from what they write meanwhile', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  const picture = await aPicture(page, 'wall.png', [9000, 6000]);
  const choosing = page.waitForEvent('filechooser');
  await seen(page, 'Invoice add photo').click();
  await choose(page, 'Select photos');
  const isPhotoSent = sent(page, 'Photo');
  await (await choosing).setFiles(picture);
  await seen(page, 'Invoice client').click();
  await seen(page, 'Client name field').fill('Anna');
  await isPhotoSent;
  await seen(page, 'Client back').click();
  await expect(seen(page, 'Invoice client')).toContainText('Anna');
  await expect(page.getByText('Photo #1')).toBeVisible();
});
