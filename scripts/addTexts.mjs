// `node scripts/addTexts.mjs texts.json` adds translations to the catalogs, or changes them, each in its place.
// The file holds them by message id and locale: { "app.next": { "de-DE": "Weiter", "fr-FR": "Suivant" } }
import { readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { root } from './lib/processes.mjs';

const added = JSON.parse(readFileSync(process.argv[2], 'utf8'));
const locales = new Set(Object.values(added).flatMap(texts => Object.keys(texts)));
for (const locale of locales) {
  const file = path.join(root, 'src/i18n/catalogs', `${locale}.json`);
  const catalog = JSON.parse(readFileSync(file, 'utf8'));
  for (const [id, texts] of Object.entries(added)) {
    if (locale in texts) catalog[id] = texts[locale];
  }
  const sorted = Object.fromEntries(Object.entries(catalog).sort(([a], [b]) => (a < b ? -1 : 1)));
  writeFileSync(file, `${JSON.stringify(sorted, null, 2)}\n`);
}
