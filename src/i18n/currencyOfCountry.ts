import { currencies } from '../domain/currencies';

// Countries that share another's currency, or have left the one named after them.
const sharedCurrencies = {
  EUR: 'AD AT AX BE BG BL CY DE EE ES FI FR GF GP GR HR IE IT LT LU LV MC ME MF MQ MT NL PM PT RE SI SK SM TF VA XK YT',
  USD: 'AS BQ EC FM GU IO MH MP PR PW SV TC TL UM VG VI',
  GBP: 'GG GS IM JE',
  AUD: 'CC CX HM KI NF NR TV',
  NZD: 'CK NU PN TK',
  DKK: 'FO GL',
  NOK: 'BV SJ',
  CHF: 'LI',
  ILS: 'PS',
  MAD: 'EH',
  ANG: 'SX',
  XAF: 'CF CG GA GQ TD',
  XCD: 'AG AI DM GD KN MS VC',
  XOF: 'BF BJ CI GW ML SN TG',
  XPF: 'NC WF',
};

const currencyByCountry = new Map([
  ...Object.entries(currencies)
    .filter(([, currency]) => !currency.discontinued)
    .map(([code, currency]) => [currency.country, code] as const),
  ...Object.entries(sharedCurrencies).flatMap(([code, countries]) =>
    countries.split(' ').map(country => [country, code] as const),
  ),
]);

/** The currency of a country code or of a locale tag's region; empty when neither names a known country. */
export function getCurrencyFromLocale(text: string | null | undefined): string {
  const [first = '', ...others] = (text ?? '').split(/[-_]/);
  const region = others.length === 0 ? first : others.find(part => part.length === 2);
  return currencyByCountry.get(region?.toUpperCase() ?? '') ?? '';
}
