import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../../../components/buttons';
import { OnboardingInputField, unwatched, useField } from '../../../components/form';
import { Text } from '../../../components/text';
import type { Industry } from '../../../i18n/businessCategories';
import { errorMessages } from '../../../i18n/messages/errorMessages';
import { lookupMessages } from '../../../i18n/messages/lookupMessages';
import type { OnboardingForm } from '../onboardingForm';
import { createLookup } from './createLookup';
import { findIndustries, type FoundIndustries, loadIndustries } from './industries';
import { lookupStyles, SearchIcon } from './lookupStyles';
import { useSuggestionArea } from './useSuggestionArea';

const GCID_PREFIX = 'categories/gcid:';

interface Props {
  form: OnboardingForm;
  name: 'companyIndustry';
  label: string;
}

/** A trade has to be picked from the list: typing alone leaves the form without its id. */
export function IndustryAutocomplete({ form, name, label }: Props) {
  const { formatMessage } = useIntl();
  const isTyped = Boolean(useField(form, name).value);
  const isChosen = Boolean(useField(form, 'companyIndustryGCID').value);
  const [suggestions, setSuggestions] = useState<readonly Industry[]>([]);
  const [hasNone, setHasNone] = useState(false);
  const [lookup] = useState(() =>
    createLookup(findIndustries, (found: FoundIndustries) => {
      setSuggestions(found.suggestions);
      if (found.hasNone !== undefined) setHasNone(found.hasNone);
    }),
  );
  useEffect(() => lookup.cancel, [lookup]);
  const close = () => {
    lookup.cancel();
    setSuggestions([]);
  };
  const { area, onBlur } = useSuggestionArea(close);

  const type = (text: string) => {
    setHasNone(false);
    form.setFieldValue('companyIndustryGCID', '');
    lookup.searchSoon(text);
  };
  const choose = ({ GCID, Category }: Industry) => {
    setHasNone(false);
    form.setFieldValue(name, Category);
    form.setFieldValue('companyIndustryGCID', GCID.replace(GCID_PREFIX, ''));
    close();
  };

  return (
    <View ref={area}>
      <OnboardingInputField
        form={form}
        name={name}
        label={label}
        accessibilityLabel="Business industry field"
        testID="industry-autocomplete-field"
        autoComplete="off"
        icon={<SearchIcon />}
        style={lookupStyles.input}
        onChangeText={type}
        onFocus={() => {
          // Ready by the time the second letter is typed.
          void loadIndustries().catch(() => undefined);
          void lookup.searchNow(unwatched(form).values[name].trim());
        }}
        onBlur={onBlur}
      />
      {isTyped && !isChosen ? (
        <Text role="status" style={styles.hint}>
          {formatMessage(lookupMessages.industryChoose)}
        </Text>
      ) : null}
      {hasNone ? (
        <View role="status" style={[lookupStyles.box, lookupStyles.row]}>
          <Text style={styles.text}>{formatMessage(errorMessages.noResultsFound)}</Text>
        </View>
      ) : null}
      {suggestions.length > 0 ? (
        <View testID="industry-autocomplete-results" style={lookupStyles.box}>
          {suggestions.map(industry => (
            <Touchable
              key={industry.GCID}
              onPress={() => choose(industry)}
              onBlur={onBlur}
              style={lookupStyles.row}
            >
              <Text numberOfLines={1} style={styles.text}>
                {industry.Category}
              </Text>
            </Touchable>
          ))}
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { flex: 1, fontSize: 14 },
  hint: { fontSize: 13, marginTop: 4 },
});
