import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { alertMessage } from '../../components/alerts';
import { askToDiscard } from '../../components/backHandler';
import { ChoiceRow } from '../../components/ChoiceRow';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { Row, Section, StrongRowText } from '../../components/rows';
import { reportFailure } from '../../components/succeeds';
import { FieldLabel, Text } from '../../components/text';
import { getCurrencyOptions } from '../../domain/currencies';
import { dateToLocalString } from '../../domain/dateTexts';
import { getIntlCurrency } from '../../domain/money';
import { numberLocale } from '../../domain/numberLocale';
import { SettingKeys } from '../../domain/settingKeys';
import { formatDate } from '../../i18n/formatting';
import { loadLocaleData } from '../../i18n/localeData';
import { DateFormats, defaultDateFormat, Locales, Months } from '../../i18n/locales';
import { localeStore } from '../../i18n/localeStore';
import { errorMessages, invoiceMessages, settingsMessages } from '../../i18n/messages';
import { intlFor } from '../../i18n/staticIntl';
import { getSetting } from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import { getDeviceLocale } from '../../platform/deviceInfo';
import { paymentsStore } from '../../payments/accounts/paymentsStore';
import { handleSelectCurrency } from './selectCurrency';

type Props = ScreenProps<'LocaleScreen'>;

export const localeNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({ title: settingsMessages.regionTitle, backLabel: 'Locale back', route });

interface Region {
  locale: string;
  taxMonth: number;
  currency: string;
  /** Empty while dates follow the language. */
  dateFormat: string;
}

const currentRegion = (): Region => {
  const { locale, taxMonth, currency } = localeStore;
  return {
    locale,
    taxMonth,
    currency,
    dateFormat: getSetting<string>(SettingKeys.LocaleDateFormat) || '',
  };
};

const confirmRestart = (intl: IntlShape): Promise<void> =>
  new Promise(resolve =>
    alertMessage({
      intl,
      message: intl.formatMessage(settingsMessages.localeChangeRestartMessage),
      onPress: resolve,
    }),
  );

/** Answers whether the screen is still there to be closed. */
async function saveRegion(chosen: Region, intl: IntlShape): Promise<boolean> {
  const { locale, taxMonth, currency, dateFormat } = chosen;
  const isOnlyCurrency =
    locale === localeStore.locale &&
    taxMonth === localeStore.taxMonth &&
    dateFormat === currentRegion().dateFormat;
  if (isOnlyCurrency) {
    if (currency !== localeStore.currency)
      localeStore.setCurrency(currency, error => reportFailure(error, intl));
    return true;
  }
  // A browser fetches a language when it is first chosen. Without a network, the choice must not keep anybody here.
  if (!(await loadLocaleData(locale)))
    return askToDiscard(intl.formatMessage(errorMessages.deviceOffline), intl);
  await confirmRestart(intl);
  // All screens are built anew by this, beginning with the first one.
  await localeStore.setLocaleData(locale, taxMonth, currency, dateFormat);
  return false;
}

/** The chosen language's formatter; English until its texts have come. */
function usePreviewIntl(locale: string): IntlShape {
  const [loaded, setLoaded] = useState('');
  useEffect(() => {
    let isCurrent = true;
    void loadLocaleData(locale).then(isLoaded => {
      if (isLoaded && isCurrent) setLoaded(locale);
    });
    return () => {
      isCurrent = false;
    };
  }, [locale]);
  // oxlint-disable-next-line react-hooks/exhaustive-deps -- the texts that came are read in there
  return useMemo(() => intlFor(locale), [locale, loaded]);
}

const SAMPLE_AMOUNT = 12_345.67;

function RegionPreview({ region, intl }: { region: Region; intl: IntlShape }) {
  const text = intl.formatMessage;
  const samples = [
    {
      label: settingsMessages.textLabel,
      labelID: 'text',
      sample: text(invoiceMessages.invoiceTitle),
      testID: 'invoice',
    },
    {
      label: invoiceMessages.dateLabel,
      sample: dateToLocalString({
        date: new Date(),
        localeCode: region.locale,
        // Documents print their dates in the language's own way until a format is chosen.
        format: region.dateFormat,
      }),
      testID: 'date',
    },
    {
      label: settingsMessages.currency,
      sample: getIntlCurrency({
        number: SAMPLE_AMOUNT,
        precision: 2,
        currencyCode: region.currency || undefined,
        localeCode: numberLocale(region.locale, region.currency, getDeviceLocale()),
      }),
      testID: 'currency',
    },
  ];
  return (
    <Section>
      <Row
        strong
        left={<StrongRowText testID="preview">{text(invoiceMessages.preview)}</StrongRowText>}
      />
      {samples.map(({ label, labelID, sample, testID }) => (
        <Row
          key={testID}
          centerRight
          left={<FieldLabel testID={labelID}>{text(label)}</FieldLabel>}
          right={<Text testID={testID}>{sample}</Text>}
        />
      ))}
    </Section>
  );
}

const LocaleForm = observer(({ navigation }: Pick<Props, 'navigation'>) => {
  const intl = useIntl();
  const text = intl.formatMessage;
  const form = useScreenForm<Region>({
    navigation,
    getInitialValues: currentRegion,
    // Shown nowhere, but an account without a currency must not be saved as one.
    validate: values =>
      values.locale && values.taxMonth && values.currency ? {} : { currency: 'currency' },
    save: values => saveRegion(values, intl),
    // These changes ask first, or belong to a prompt that decides about them.
    savesWhenRemoved: false,
  });
  const forgetTyping = useUnfinishedForm(form);
  // Where a closed prompt makes the form start over, nothing of before may come back.
  // oxlint-disable-next-line react/exhaustive-deps -- only when the form closes
  useEffect(() => forgetTyping, []);
  const region = form.values;
  const monthName = Months[region.taxMonth];
  const previewIntl = usePreviewIntl(region.locale);
  const [currencies] = useState(getCurrencyOptions);
  const today = new Date();

  const providersCurrencies = paymentsStore.paymentProvidersCurrencies.map(code =>
    code.toLowerCase(),
  );
  const { isAnyPaymentsProviderAcceptingAndEnabled } = paymentsStore;

  return (
    <ScreenScrollView>
      <Section>
        <ChoiceRow
          label={text(settingsMessages.locale)}
          shown={Locales.find(({ value }) => value === region.locale)?.label ?? ''}
          accessibilityLabel="Locale chooser"
          options={Locales}
          onChoose={locale => form.setFieldValue('locale', locale)}
        />
        <ChoiceRow
          label={text(settingsMessages.taxYearBegins)}
          shown={monthName ? text(monthName) : ''}
          accessibilityLabel="Tax year start month chooser"
          options={Object.entries(Months).map(([month, name]) => ({
            value: Number(month),
            label: text(name),
          }))}
          onChoose={month => form.setFieldValue('taxMonth', month)}
        />
        <ChoiceRow
          label={text(settingsMessages.currency)}
          shown={currencies.find(({ value }) => value === region.currency)?.value ?? ''}
          accessibilityLabel="Currency chooser"
          options={currencies.map(({ value, name }) => ({ value, label: name }))}
          onChoose={newCurrency =>
            handleSelectCurrency({
              providersCurrencies,
              isAnyPaymentsProviderAcceptingAndEnabled,
              newCurrency,
              setFieldValue: form.setFieldValue,
              handlePromptTriggerAction: paymentsStore.handlePromptTriggerAction,
              setTempCurrency: localeStore.setTempCurrency,
              intl: previewIntl,
            })
          }
        />
        <ChoiceRow
          label={text(settingsMessages.dateFormat)}
          shown={region.dateFormat || defaultDateFormat(region.locale)}
          accessibilityLabel="Date format chooser"
          options={DateFormats.map(pattern => ({
            value: pattern,
            label: `${pattern} (${formatDate(intl, pattern, today)})`,
          }))}
          onChoose={pattern => form.setFieldValue('dateFormat', pattern)}
        />
      </Section>
      <RegionPreview region={region} intl={previewIntl} />
    </ScreenScrollView>
  );
});

/** A closed currency prompt renews the token: the form then starts over from what is stored. */
export const LocaleScreen = observer(({ navigation }: Props) => (
  <ScreenBackground>
    <LocaleForm key={localeStore.isUpdated} navigation={navigation} />
  </ScreenBackground>
));
