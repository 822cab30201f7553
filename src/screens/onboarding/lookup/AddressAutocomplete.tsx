import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../../../components/buttons';
import { OnboardingInputField, unwatched } from '../../../components/form';
import { Icon } from '../../../components/icons';
import { Text } from '../../../components/text';
import type { OnboardingForm } from '../onboardingForm';
import { createLookup } from './createLookup';
import { type AddressPrediction, findAddresses } from './googlePlaces';
import { lookupStyles, SearchIcon } from './lookupStyles';
import { useSuggestionArea } from './useSuggestionArea';

interface Props {
  form: OnboardingForm;
  name: 'companyAddressLine1';
  label: string;
}

export function AddressAutocomplete({ form, name, label }: Props) {
  const [predictions, setPredictions] = useState<readonly AddressPrediction[]>([]);
  const [lookup] = useState(() => createLookup(findAddresses, setPredictions));
  useEffect(() => lookup.cancel, [lookup]);
  const close = () => {
    lookup.cancel();
    setPredictions([]);
  };
  const { area, onBlur } = useSuggestionArea(close);

  const choose = ({ description }: AddressPrediction) => {
    form.setFieldValue(name, description);
    close();
  };

  return (
    <View ref={area} style={styles.overNextFields}>
      <OnboardingInputField
        form={form}
        name={name}
        label={label}
        accessibilityLabel="Business address field"
        testID="address-autocomplete-field"
        autoComplete="off"
        icon={<SearchIcon />}
        style={lookupStyles.input}
        onChangeText={lookup.searchSoon}
        onFocus={() => void lookup.searchNow(unwatched(form).values[name].trim())}
        onBlur={onBlur}
      />
      {predictions.length > 0 ? (
        <View testID="address-autocomplete-results" style={[lookupStyles.box, styles.box]}>
          {predictions.map(prediction => {
            const { main_text, secondary_text } = prediction.structured_formatting ?? {};
            return (
              <Touchable
                key={prediction.description}
                accessibilityLabel={prediction.description}
                // At the first touch: lifting the finger may come after the list has gone.
                onPressIn={() => choose(prediction)}
                // The keyboard, and a screen reader, only ever press.
                onPress={() => choose(prediction)}
                onBlur={onBlur}
                style={lookupStyles.row}
              >
                <Icon name="location-marker" size={20} />
                <Text numberOfLines={1} style={styles.main}>
                  {main_text ?? prediction.description}
                  <Text style={styles.secondary}>{` ${secondary_text ?? ''}`}</Text>
                </Text>
              </Touchable>
            );
          })}
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  overNextFields: { zIndex: 2 },
  box: { position: 'absolute', top: 65, left: 0, right: 0 },
  main: { flex: 1, fontSize: 13 },
  secondary: { fontSize: 11, color: '#64748B' },
});
