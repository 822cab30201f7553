/**
 * Writes the country names of every language into src/i18n/countries.
 *
 *   npm pack cldr-localenames-full@38.1.0 && tar xzf cldr-localenames-full-38.1.0.tgz
 *   npx node scripts/buildCountryLists.mjs package/main
 *
 * The release is fixed: newer ones rename countries, and people look for the name they know.
 */
import fs from 'node:fs';
import path from 'node:path';

const source = process.argv[2];
if (!source) throw new Error('usage: buildCountryLists.mjs <folder with the CLDR locales>');
const target = path.join(import.meta.dirname, '../src/i18n/countries');

const codes = `
AD AE AF AG AI AL AM AO AQ AR AS AT AU AW AX AZ BA BB BD BE BF BG BH BI BJ BL BM BN BO BQ BR BS BT BV BW
BY BZ CA CC CD CF CG CH CI CK CL CM CN CO CR CU CV CW CX CY CZ DE DJ DK DM DO DZ EC EE EG EH ER ES ET FI
FJ FK FM FO FR GA GB GD GE GF GG GH GI GL GM GN GP GQ GR GS GT GU GW GY HK HM HN HR HT HU ID IE IL IM IN
IO IQ IR IS IT JE JM JO JP KE KG KH KI KM KN KP KR KW KY KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME
MF MG MH MK ML MM MN MO MP MQ MR MS MT MU MV MW MX MY MZ NA NC NE NF NG NI NL NO NP NR NU NZ OM PA PE PF
PG PH PK PL PM PN PR PS PT PW PY QA RE RO RS RU RW SA SB SC SD SE SG SH SI SJ SK SL SM SN SO SR SS ST SV
SX SY SZ TC TD TF TG TH TJ TK TL TM TN TO TR TT TV TW TZ UA UG UM US UY UZ VA VC VE VG VI VN VU WF WS XK
YE YT ZA ZM ZW`
  .trim()
  .split(/\s+/);

const locales = {
  'cs-CZ': 'cs',
  'da-DK': 'da',
  'de-DE': 'de',
  'en-AU': 'en-AU',
  'en-CA': 'en',
  'en-GB': 'en-GB',
  'en-US': 'en',
  'es-419': 'es-419',
  'es-ES': 'es',
  'fi-FI': 'fi',
  'fr-CA': 'fr-CA',
  'fr-FR': 'fr',
  'hu-HU': 'hu',
  'id-ID': 'id',
  'it-IT': 'it',
  'ja-JP': 'ja',
  'ko-KR': 'ko',
  'ms-MY': 'ms',
  'nl-NL': 'nl',
  'nn-NO': 'nn',
  'pl-PL': 'pl',
  'pt-BR': 'pt',
  'ru-RU': 'ru',
  'sk-SK': 'sk',
  'sv-SE': 'sv',
  'tr-TR': 'tr',
  'zh-CN': 'zh-Hans',
  'zh-TW': 'zh-Hant',
};

// Canadian English spells out what the release abbreviates.
const canadian = {
  AG: 'Antigua and Barbuda',
  BA: 'Bosnia and Herzegovina',
  BL: 'Saint-Barthélemy',
  GS: 'South Georgia and South Sandwich Islands',
  HM: 'Heard and McDonald Islands',
  KN: 'Saint Kitts and Nevis',
  LC: 'Saint Lucia',
  MF: 'Saint Martin',
  PM: 'Saint-Pierre-et-Miquelon',
  SH: 'Saint Helena',
  SJ: 'Svalbard and Jan Mayen',
  ST: 'São Tomé and Príncipe',
  TC: 'Turks and Caicos Islands',
  TT: 'Trinidad and Tobago',
  VC: 'Saint Vincent and the Grenadines',
  WF: 'Wallis and Futuna',
};

// One order for every language; sorted here because phones lack part of Intl.
const { compare } = new Intl.Collator('en', { sensitivity: 'base', ignorePunctuation: false });

for (const [tag, cldr] of Object.entries(locales)) {
  const file = JSON.parse(fs.readFileSync(path.join(source, cldr, 'territories.json'), 'utf8'));
  const names = {
    ...file.main[cldr].localeDisplayNames.territories,
    ...(tag === 'en-CA' ? canadian : {}),
  };
  const entries = codes.map(code => [code, names[code]]).sort((a, b) => compare(a[1], b[1]));
  const odd = entries.filter(([, name]) => !name || /[\d\u00A0']|^\s|\s$/.test(name));
  if (odd.length || new Set(entries.map(([, name]) => name)).size !== codes.length) {
    throw new Error(`${tag}: names missing, doubled or badly written: ${odd.join(' ')}`);
  }
  fs.writeFileSync(
    path.join(target, `${tag}.json`),
    `${JSON.stringify(Object.fromEntries(entries), null, 2)}\n`,
  );
}
