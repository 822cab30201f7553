import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { connect, type TestBackend } from '../local-backend/testClient.mjs';

export { expect };

export const tablet = { viewport: { width: 1024, height: 768 } };

interface Fixtures {
  /**
   * The local backend. Tests run side by side, each in a fresh browser with an account of its own,
   * so nothing has to be emptied in between; rules and provider states take the session.
   */
  backend: TestBackend;
  /** Cuts the page off from everything, or connects it again. */
  setOffline: (offline: boolean) => Promise<void>;
}

export const test = base.extend<Fixtures>({
  backend: async ({}, provide) => {
    await provide(connect(`http://127.0.0.1:${process.env.FENNIMAR_E2E_BACKEND_PORT ?? 4400}`));
  },
  setOffline: async ({ context }, provide) => {
    await provide(offline => context.setOffline(offline));
  },
  // An error that nobody caught is a fault even where the screen still looks right.
  page: async ({ page }, provide) => {
    const errors: Error[] = [];
    page.on('pageerror', error => errors.push(error));
    page.on('console', message => {
      // So is something that the built page's own policy forbids.
      if (/content security policy/i.test(message.text())) errors.push(new Error(message.text()));
    });
    await provide(page);
    expect(errors).toEqual([]);
  },
});

/** The session of the account that the page is signed in to. */
export async function sessionOf(page: Page): Promise<string> {
  const read = () => page.evaluate(() => localStorage.getItem('@fm:sessionToken') ?? '');
  await expect.poll(read).not.toBe('');
  return read();
}

/** Ends a session at the backend, of which the app has yet to hear. */
export const endSession = (url: string, token: string) =>
  fetch(`${url}/parse/logout`, {
    method: 'POST',
    headers: { 'X-Parse-Application-Id': 'fennimar-local', 'X-Parse-Session-Token': token },
  });

/** Opens the app and signs in; ends when the first sync has brought the account's records. */
export async function logIn(
  page: Page,
  { email, password }: { email: string; password: string },
): Promise<void> {
  await page.goto('/');
  await page.getByLabel('Login', { exact: true }).click();
  await page.getByLabel('Login Email Field').fill(email);
  await page.getByLabel('Login Password Field').fill(password);
  await page.getByLabel('Login button').click();
  await expect(page.getByTestId('invoicesTabBar')).toBeVisible();
}

/** Screens below the one that shows stay in the page, so only what can be seen counts. */
export const seen = (page: Page, label: string) =>
  page.getByLabel(label, { exact: true }).filter({ visible: true });
export const inWindow = (page: Page, testId: string) =>
  page.getByTestId(testId).filter({ visible: true });

/** The backend has records of this class from the page. Ask before the change: a sync may take it at once. */
export const sent = (page: Page, className: string) =>
  page.waitForResponse(
    reply =>
      reply.url().endsWith('/parse/batch') &&
      (reply.request().postData() ?? '').includes(`classes/${className}`),
  );

/** Keeps the next request to this address waiting, from `begun` until `end`. */
export function holdNext(page: Page, address: string) {
  const begun = Promise.withResolvers<void>();
  const released = Promise.withResolvers<void>();
  const held = page.route(
    address,
    async route => {
      begun.resolve();
      await released.promise;
      await route.continue();
    },
    { times: 1 },
  );
  return {
    begun: Promise.all([held, begun.promise]),
    async end() {
      const answered = page.waitForResponse(address);
      released.resolve();
      await answered;
    },
  };
}

/** Adds a line to the open document. */
export async function addLine(page: Page, code: string, rate: string) {
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill(code);
  await seen(page, 'Invoice item rate field').fill(rate);
  await seen(page, 'Invoice item back').click();
  await expect(seen(page, code)).toBeVisible();
}

/** Keeps the finger there until its menu opens, however long a busy machine takes. */
export async function longPress(page: Page, target: Locator) {
  await target.hover();
  await page.mouse.down();
  await expect(page.locator('dialog[open]')).toBeVisible();
  await page.mouse.up();
}

/**
 * Clicks twice as a hand does: the second click doesn't wait until the page is done with the first, which would make two
 * single clicks of them on a busy machine.
 */
export async function doubleClick(target: Locator) {
  await target.hover();
  const { x, y, width, height } = (await target.boundingBox())!;
  const mouse = await target.page().context().newCDPSession(target.page());
  const place = { x: x + width / 2, y: y + height / 2, button: 'left' } as const;
  await Promise.all(
    [1, 2].flatMap(clickCount =>
      (['mousePressed', 'mouseReleased'] as const).map(type =>
        mouse.send('Input.dispatchMouseEvent', { ...place, type, clickCount }),
      ),
    ),
  );
  await mouse.detach();
}

/** Presses a button of the open dialog or menu. */
export const choose = (page: Page, text: string) =>
  page.locator('dialog[open]').getByText(text, { exact: true }).click();

export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** An e-mail address that nobody has yet. */
export const anAddress = () => `${crypto.randomUUID()}@example.com`;

/** A picture file of the kind that its name tells, which the browser draws itself. Its right half is left blank. */
export async function aPicture(
  page: Page,
  name: string,
  [width, height]: readonly [number, number] = [100, 50],
) {
  const mimeType = `image/${name.split('.').at(-1)!.replace('jpg', 'jpeg')}`;
  const base64 = await page.evaluate(
    ([mimeType, width, height]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height });
      const context = canvas.getContext('2d')!;
      context.fillStyle = 'teal';
      context.fillRect(0, 0, width / 2, height);
      return canvas.toDataURL(mimeType).split(',')[1]!;
    },
    [mimeType, width, height] as const,
  );
  return { name, mimeType, buffer: Buffer.from(base64, 'base64') };
}
