import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, it } from 'vitest';
import { keyValueStore } from '../../../platform/keyValue';
import { AsyncStorageKeys } from '../../../config/keys';
import { IntlRoot } from '../../../i18n/IntlRoot';
import { localeStore } from '../../../i18n/localeStore';
import { getPhoneCountries, PhoneInput } from './PhoneInput';

let told: string[][];
beforeEach(async () => {
  told = [];
  localeStore.setCountryCode('us');
  await keyValueStore.removeItem(AsyncStorageKeys.PHONE_NUMBER_COUNTRY_CODE);
});

const show = (number: string, callingCode: string) =>
  render(
    <IntlRoot>
      <PhoneInput
        label="Phone"
        initialNumber={number}
        initialCallingCode={callingCode}
        onChangeNumber={(...change) => told.push(change)}
        onChangeCountry={country => told.push([country])}
      />
    </IntlRoot>,
  );

it('judges the number by the country picked before, whatever the account’s country', async () => {
  await keyValueStore.setItem(AsyncStorageKeys.PHONE_NUMBER_COUNTRY_CODE, 'GB');
  show('020 7946 0958', '44');
  expect(screen.getByRole('alert').textContent).toBe('Invalid phone number');
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
  expect(told).toEqual([['020 7946 0958', 'US'], ['020 7946 0958', 'GB'], ['GB']]);
  await userEvent.type(screen.getByLabelText('Business phone field'), '9');
  expect(told.at(-1)).toEqual(['020 7946 09589', 'GB']);
});

it('takes the country’s calling code when it is forgotten which country the stored one was for', async () => {
  show('', '44');
  await screen.findByText('+1');
  expect(told).toEqual([['US']]);
});

it('offers every country that can be called', () => {
  const countries = getPhoneCountries('en-US');
  expect(countries[0]).toEqual({
    value: 'AF',
    label: 'Afghanistan (+93)',
    selectedLabel: 'AF',
  });
  expect(countries).toHaveLength(243);
  expect(countries.some(({ value }) => value === 'AQ')).toBe(false);
});
