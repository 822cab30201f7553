import { accountSettings } from '../lib/documentPages.mjs';
import { escaped, page, sendPage } from '../lib/html.mjs';
import { moneyFormat } from '../lib/money.mjs';
import { monthsOfYear, sumUp } from '../lib/report.mjs';

const tabs = {
  paid: { title: 'Paid', first: 'Month', count: 'Invoices' },
  clients: { title: 'Clients', first: 'Client', count: 'Invoices' },
  items: {
    title: 'Items',
    first: 'Item',
    count: 'Quantity',
    note: 'Lines as invoiced, before tax, shipping and discounts on the whole invoice.',
  },
};

// Which report shows is a choice inside the page: links would have to carry the session.
const style = `<style>
body{margin:12px auto;padding:0 12px;font-size:15px}h1{font-size:20px;margin:4px 0 12px}
.choice{position:absolute;opacity:0}
label{display:inline-block;padding:10px 16px;border-bottom:3px solid #ddd;cursor:pointer}
section{display:none;overflow-x:auto}section p{color:#666;font-size:13px}
.choice:focus-visible+label{outline:2px solid #0a58ca}.choice:checked+label{border-color:#e8590c;font-weight:bold}
${Object.keys(tabs)
  .map(tab => `#${tab}:checked~.${tab}{display:block}`)
  .join('')}
td,th{padding:8px 4px}td:first-child{overflow-wrap:anywhere;min-width:72px}
td+td,th+th{text-align:right;white-space:nowrap;font-variant-numeric:tabular-nums}tfoot td{font-weight:bold}
@media(max-width:599px){
table{font-size:13px}
.stacked tr{display:grid;grid-template-columns:1fr 2fr 2fr;border-bottom:1px solid #ddd}
.stacked :is(td,th){border:0;padding-top:0}.stacked :is(td,th):first-child{grid-column:1/-1;padding:8px 4px 4px}
}
</style>`;

/** Formats as the account does; what an old account holds may name no currency or language. */
function formatsOf(language, currency) {
  const make = (locale, code) => ({
    money: moneyFormat(locale, code),
    number: new Intl.NumberFormat(locale, { maximumFractionDigits: 3 }),
  });
  try {
    return make(language || 'en-US', currency || 'USD');
  } catch {
    return make('en-US', 'USD');
  }
}

const monthName = month =>
  new Date(`${month}-01T00:00:00Z`).toLocaleDateString('en', {
    month: 'short',
    year: 'numeric',
    timeZone: 'UTC',
  });

/** In signs; beside longer ones there is no room for a name on a phone. */
const LONGEST_BESIDE_MONTH = 12;

function table(tab, rows, { money, number }) {
  const { first, count, note } = tabs[tab];
  const amount = cents => escaped(money.format(cents / 100));
  const sum = field => rows.reduce((total, row) => total + row[field], 0);
  const line = (
    name,
    row,
  ) => `<tr><td>${escaped(name)}</td><td>${escaped(number.format(row.count))}</td>
    <td>${amount(row.invoiced)}</td><td>${amount(row.paid)}</td></tr>`;
  if (!rows.some(row => row.count)) return '<p>No invoices in this year yet.</p>';
  const nameOf = ({ name }) => (tab === 'paid' ? monthName(name) : name || '–');
  const total = { count: sum('count'), invoiced: sum('invoiced'), paid: sum('paid') };
  // Names of clients and items are long: on phones they stand above their figures.
  const isStacked = tab !== 'paid' || amount(total.invoiced).length > LONGEST_BESIDE_MONTH;
  return `<table class="${isStacked ? 'stacked' : ''}"><thead><tr><th>${first}</th><th>${count}</th><th>Invoiced</th><th>Paid</th></tr></thead>
    <tbody>${rows.map(row => line(nameOf(row), row)).join('')}</tbody>
    <tfoot>${line('Total', total)}</tfoot></table>${note ? `<p>${note}</p>` : ''}`;
}

/** The page that the app shows in its "Reports" tab. */
export default function reportRoutes({ api, context }) {
  const ofAccount = (className, user) =>
    new context.Parse.Query(className)
      .equalTo('account', user.get('account'))
      .notEqualTo('deleted', true);

  async function invoicesOf(user, months) {
    const found = await ofAccount('Invoice', user)
      .greaterThanOrEqualTo('invoiceDate', months[0])
      .lessThan('invoiceDate', `${months.at(-1)}~`)
      .select('docType', 'invoiceDate', 'total', 'balanceDue', 'client', 'items')
      .limit(100_000)
      .find(context.asServer);
    return found.map(invoice => invoice.toJSON()).filter(({ docType }) => !docType);
  }

  api.get('/report', async (req, res) => {
    // The address holds the session: nothing may keep it or pass it on.
    res.set({ 'referrer-policy': 'no-referrer', 'cache-control': 'no-store' });
    const { sessionToken, useTaxYear, year, tab } = req.query;
    const user = await context.userOfSession(sessionToken);
    if (!user) return sendPage(res, page('Please log in again', ''), 403);
    if (!/^\d{4}$/.test(year)) return sendPage(res, page('No such year', ''), 400);

    const settings = await accountSettings(context, user.get('account'));
    const taxMonth = settings['locale.tax-year-start-month'];
    const firstMonth = useTaxYear === 'true' && taxMonth >= 1 && taxMonth <= 12 ? taxMonth : 1;
    const months = monthsOfYear({ year: Number(year), firstMonth });
    const sums = sumUp(await invoicesOf(user, months), months);

    const chosen = Object.hasOwn(tabs, tab) ? tab : 'paid';
    const formats = formatsOf(settings['locale.language'], settings['locale.currency-code']);
    const choices = Object.entries(tabs).map(
      ([name, { title }]) =>
        `<input class="choice" type="radio" name="tab" id="${name}"${name === chosen ? ' checked' : ''}>
        <label for="${name}">${title}</label>`,
    );
    const sections = Object.keys(tabs).map(
      name => `<section class="${name}">${table(name, sums[name], formats)}</section>`,
    );
    const title = `${monthName(months[0])} – ${monthName(months.at(-1))}`;
    return sendPage(res, page(title, `${style}${choices.join('')}${sections.join('')}`));
  });
}
