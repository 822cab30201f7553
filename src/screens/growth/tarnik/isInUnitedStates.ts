import { localeStore } from '../../../i18n/localeStore';

/** The programme is for accounts there alone. */
export const isInUnitedStates = (): boolean => localeStore.countryCode?.toUpperCase() === 'US';
