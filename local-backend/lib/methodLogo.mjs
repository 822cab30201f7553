import { escaped } from './html.mjs';

/** Where the name isn't what to read on so small a picture. */
const words = {
  mastercard: 'Master card',
  us_bank_account: 'Bank',
  'paypal-ach': 'Bank',
  'paypal-credit-or-debit-card': 'Card',
};

/** The real service has the providers' own pictures; here a method's name stands for them, in one line or two. */
export function methodLogo(name) {
  const lines = (words[name] ?? name).toUpperCase().split(/[ _-]/).slice(0, 2);
  const size = Math.min(13, 62 / Math.max(...lines.map(({ length }) => length)));
  const text = lines.map((line, index) => {
    const y = 16 + size * (index + 0.85 - lines.length / 2);
    return `<text x="24" y="${y.toFixed(1)}">${escaped(line)}</text>`;
  });
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="48" height="32" viewBox="0 0 48 32">' +
    '<rect width="48" height="32" rx="4" fill="#1F4E79"/>' +
    `<g font-family="sans-serif" font-size="${size.toFixed(1)}" fill="#FFFFFF" text-anchor="middle">` +
    `${text.join('')}</g></svg>`
  );
}
