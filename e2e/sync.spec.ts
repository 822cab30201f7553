import { generateData } from '../scripts/bench/generateData';
import { fillAccount } from '../scripts/lib/fillAccount';
import { expect, logIn, tablet, test } from './support';

const business = () => generateData({ clients: 5, items: 5, documents: 40, now: new Date() });

test('documents of another device arrive and stay when the network goes', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  const data = business();
  await fillAccount(backend.url, user.sessionToken, data);
  await logIn(page, user);

  const unpaid = data.documents.filter(({ docType, balanceDue }) => docType === 0 && balanceDue);
  const number = unpaid[0]?.invoiceNo as string;
  await expect(page.getByText(number).first()).toBeVisible();

  await page.route(/\/(api|parse)\//, route => route.abort());
  await page.reload();
  await expect(page.getByText(number).first()).toBeVisible();
});

test.describe('on a tablet', () => {
  test.use(tablet);
  test('the list opens too', async ({ page, backend }) => {
    const user = await backend.newUser();
    const data = business();
    await fillAccount(backend.url, user.sessionToken, data);
    await logIn(page, user);
    await expect(page.getByText(/INV00\d\d/).first()).toBeVisible();
  });
});
