/** Spreadsheet programs run a text that begins like a formula; one that begins with "'" stays a text. */
const harmless = text => (/^[=+\-@\t\r]/.test(text) ? `'${text}` : text);

function hasDecimalComma(language) {
  try {
    return new Intl.NumberFormat(language.replace('_', '-')).format(0.5).includes(',');
  } catch {
    // What an old account holds may be no language.
    return false;
  }
}

/** Where programs have the comma for decimals, they part cells by semicolons, and take 39.98 for a text. */
function signsFor(language, currency) {
  if (!hasDecimalComma(language)) return { decimal: '.', separator: ',' };
  // Switzerland has the semicolons, but the decimal point.
  return { decimal: currency === 'CHF' ? '.' : ',', separator: ';' };
}

/**
 * A spreadsheet as text, for the programs of those who speak the language. The mark in front tells them that it is
 * UTF-8.
 */
export function toCsv(rows, { language = 'en-US', currency } = {}) {
  const { decimal, separator } = signsFor(language, currency);
  const cell = value => {
    const isNumber = typeof value === 'number';
    const text = isNumber ? String(value).replace('.', decimal) : harmless(String(value ?? ''));
    // Some programs part cells at each comma too, also that of an amount.
    const isQuoted = text.includes(separator) || /[",\r\n]/.test(text);
    return isQuoted ? `"${text.replaceAll('"', '""')}"` : text;
  };
  return `\ufeff${rows.map(row => `${row.map(cell).join(separator)}\r\n`).join('')}`;
}
