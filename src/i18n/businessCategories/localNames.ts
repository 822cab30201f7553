type Names = Readonly<Record<string, string>>;

/**
 * Names that differ from the en-US ones, by catalog. A category without a name of its own keeps the en-US
 * name letter for letter; the names themselves are the published list's, never our translation.
 */
export const localNames: Readonly<Record<string, Names>> = {
  cs_CZ: {},
  da_DK: {},
  de_DE: { alfa_romeo_dealer: 'Alfa-Romeo-Händler' },
  en_AU: {
    archery_range: 'Archery club',
    archery_store: 'Archery Shop',
    atv_dealer: 'Quad Bike Dealer',
    bedding_store: 'Manchester Store',
  },
  en_CA: {},
  en_GB: { archery_range: 'Archery club', archery_store: 'Archery Shop', atm: 'Cashpoint' },
  en_US: {},
  en_ZA: {
    archery_range: 'Archery club',
    archery_store: 'Archery Shop',
    atm: 'Cashpoint',
    barbecue_spots: 'Braai area',
  },
  es_419: { accountant: 'Contador', baking_supply_store: 'Tienda de insumos para hornear' },
  es_ES: { accountant: 'Contable', asbestos_testing_service: 'Servicio de detección de amianto' },
  fi_FI: { alfa_romeo_dealer: 'Alfa Romeo -liike' },
  fr_CA: { atm: 'Guichet automatique bancaire', atv_dealer: 'Concessionnaire de VTT' },
  fr_FR: {},
  hu_HU: {},
  id_ID: { audi_dealer: 'Dealer Audi' },
  it_IT: {},
  ja_JP: {},
  ko_KR: {},
  ms_MY: {},
  nl_NL: {},
  nn_NO: {},
  pl_PL: {},
  pt_BR: {},
  ru_RU: {},
  sk_SK: {},
  sv_SE: {},
  tr_TR: {},
  zh_CN: {},
  zh_TW: {},
};
