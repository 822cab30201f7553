/** Spreadsheet programs run a text that begins like a formula; one that begins with "'" stays a text. */
const harmless = value => {
  const text = String(value ?? '');
  return typeof value !== 'number' && /^[=+\-@\t\r]/.test(text) ? `'${text}` : text;
};

const cell = value => {
  const text = harmless(value);
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
};

/** A spreadsheet as text; the mark in front tells spreadsheet programs that it is UTF-8. */
export const toCsv = rows => `\ufeff${rows.map(row => `${row.map(cell).join(',')}\r\n`).join('')}`;
