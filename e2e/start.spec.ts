import { expect, test } from './support';

test('opens in the browser', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByText('Fennimar').first()).toBeVisible();
});
