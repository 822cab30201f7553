import {
  type CountryCode,
  getExampleNumber,
  parsePhoneNumberFromString,
} from 'libphonenumber-js/max';
import examples from 'libphonenumber-js/mobile/examples';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Spacer } from '../../../components/containers';
import { Dropdown } from '../../../components/form';
import { isValidPhoneNumber } from '../../../components/phoneNumbers';
import { InputText, Text, TextInput } from '../../../components/text';
import { titleize } from '../../../components/values';
import { keyValueStore } from '../../../platform/keyValue';
import { AsyncStorageKeys } from '../../../config/keys';
import { getDialCodeFromCountryCode } from '../../../i18n/dialCodes';
import { getLocalizedCountries } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { autocapitalizeForNumeric, numericKeyboard } from '../../../platform/platformHelpers';

const WITHOUT_DIAL_CODE = '0';

/** The countries that can be called, each with its calling code. */
export const getPhoneCountries = (locale: string) =>
  getLocalizedCountries(locale)
    .map(({ name, cca2 }) => ({ name, cca2, dialCode: getDialCodeFromCountryCode(cca2) }))
    .filter(({ dialCode }) => dialCode !== WITHOUT_DIAL_CODE)
    .map(({ name, cca2, dialCode }) => ({
      value: cca2,
      label: `${name} (+${dialCode})`,
      selectedLabel: cca2,
    }));

const exampleNumber = (country: string): string | undefined => {
  try {
    return getExampleNumber(country as CountryCode, examples)?.formatNational();
  } catch {
    return undefined;
  }
};

/** Many countries share a calling code; the number tells which it is. */
const countryOfNumber = (callingCode: string | undefined, number: string) =>
  callingCode ? parsePhoneNumberFromString(`+${callingCode}${number}`)?.country : undefined;

interface Props {
  label: string;
  initialNumber?: string;
  initialCallingCode?: string;
  defaultCountry?: string;
  onChangeNumber: (number: string, country: string) => void;
  onChangeCountry: (country: string) => void;
}

export function PhoneInput({
  label,
  initialNumber = '',
  initialCallingCode,
  defaultCountry = 'US',
  onChangeNumber,
  onChangeCountry,
}: Props) {
  const intl = useIntl();
  const { width } = useWindowDimensions();
  const [number, setNumber] = useState(initialNumber);
  const [{ country, callingCode }, setPlace] = useState(() => {
    const known = localeStore.countryCode || countryOfNumber(initialCallingCode, initialNumber);
    const first = (known || defaultCountry).toUpperCase();
    return { country: first, callingCode: initialCallingCode || getDialCodeFromCountryCode(first) };
  });
  const countries = useMemo(() => getPhoneCountries(intl.locale), [intl.locale]);

  const adopt = (code: string) => {
    setPlace({ country: code, callingCode: getDialCodeFromCountryCode(code) });
    onChangeCountry(code);
  };

  const latest = useRef({ number, country, callingCode, adopt, onChangeNumber });
  latest.current = { number, country, callingCode, adopt, onChangeNumber };
  useEffect(() => {
    let isShown = true;
    const start = latest.current;
    if (start.number) start.onChangeNumber(start.number, start.country);
    void keyValueStore
      .getItem(AsyncStorageKeys.PHONE_NUMBER_COUNTRY_CODE)
      .catch(() => null)
      .then(picked => {
        const now = latest.current;
        // Whoever has picked a country meanwhile knows better.
        if (!isShown || now.country !== start.country) return;
        if (picked) {
          now.onChangeNumber(now.number, picked);
          now.adopt(picked);
        } else if (now.callingCode !== getDialCodeFromCountryCode(now.country)) {
          // The calling code is the account's, but which country it was picked for is forgotten at sign-out.
          now.adopt(now.country);
        }
      });
    return () => {
      isShown = false;
    };
  }, []);

  const isInvalid = number !== '' && !isValidPhoneNumber(number, country);
  return (
    <View style={styles.field}>
      <InputText>{label}</InputText>
      <Spacer size={0.5} />
      <View style={styles.box}>
        <Dropdown
          accessibilityLabel="Phone country"
          testID="phone-country"
          selectedValue={country}
          data={countries}
          useSelectedLabel
          onChange={adopt}
          extStyles={{
            dropdown: [styles.picker, { width: Math.min(Math.round(width / 5), 96) }],
            container: { width: Math.min(width - 60, 480) },
          }}
        />
        <Text style={styles.code}>{`+${callingCode}`}</Text>
        <TextInput
          accessibilityLabel="Business phone field"
          testID="phone-input"
          nativeID="phone-input"
          aria-invalid={isInvalid || undefined}
          value={number}
          placeholder={exampleNumber(country)}
          keyboardType={numericKeyboard()}
          autoCapitalize={autocapitalizeForNumeric()}
          autoComplete="tel-national"
          selectionColor="#000000"
          style={styles.input}
          onChangeText={text => {
            setNumber(text);
            onChangeNumber(text, country);
          }}
        />
      </View>
      {isInvalid ? (
        <Text role="alert" style={styles.error}>
          {titleize(intl.formatMessage(onboardingMessages.invalidPhoneNumber))}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { alignSelf: 'stretch' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 46,
    borderWidth: 1,
    borderColor: '#e5e7eb',
    borderRadius: 6,
  },
  picker: { height: 44, borderWidth: 0, paddingHorizontal: 10, gap: 2, alignSelf: 'auto' },
  code: { fontSize: 16, marginRight: 8 },
  input: { flex: 1, fontSize: 16, alignSelf: 'stretch', boxShadow: 'none', paddingRight: 12 },
  error: { position: 'absolute', bottom: -20, fontSize: 13, color: '#dc2626' },
});
