import { useDeferredValue, useMemo, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Platform, StyleSheet, View } from 'react-native';
import { type FormState, MultilineFieldSmall, useField } from '../../../components/form';
import { ListHeader, SuggestionPanel, useResultCount } from '../../../components/lists';
import { Row } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { formatCurrency } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import { announce } from '../../../platform/announce';
import { getRecentItems, getSavedItems, type Suggestion } from './itemSuggestions';

interface Section {
  title: string;
  items: Suggestion[];
}

/** The suggestions under a line's text field, and the keys that choose among them. */
export function useItemSuggestions(
  form: FormState,
  docType: number,
  onPick: (suggestion: Suggestion) => void,
) {
  const { formatMessage } = useIntl();
  const typed = useField(form, 'code').value;
  // Searching thousands of documents must not hold up the next key.
  const text = useDeferredValue(typeof typed === 'string' ? typed : '');
  const [isOpen, setOpen] = useState(false);
  const [chosen, setChosen] = useState(-1);
  const isApplying = useRef(false);

  const sections = useMemo<Section[]>(() => {
    if (!isOpen) return [];
    return [
      {
        title: formatMessage(invoiceMessages.recentItemsHeader),
        items: getRecentItems(text, docType),
      },
      { title: formatMessage(invoiceMessages.savedItemsHeader), items: getSavedItems(text) },
    ].filter(({ items }) => items.length > 0);
  }, [isOpen, text, docType, formatMessage]);
  const items = sections.flatMap(section => section.items);

  useResultCount(isOpen && typed ? items.length : undefined);

  const choose = (index: number) => {
    setChosen(index);
    const reached = items[index];
    // The keyboard stays in the text field, which is all that a screen reader follows.
    if (reached) announce(`${reached.code}, ${formatCurrency(reached.rate, 3)}`);
  };
  const close = () => setOpen(false);
  const pick = (suggestion: Suggestion) => {
    close();
    // On iOS the text that is put in comes back as a change of the field.
    isApplying.current = true;
    onPick(suggestion);
    setTimeout(() => {
      isApplying.current = false;
    }, 100);
  };
  const keys: Record<string, () => void> = {
    ArrowDown: () => choose(Math.min(chosen + 1, items.length - 1)),
    ArrowUp: () => choose(Math.max(chosen - 1, -1)),
    Escape: close,
    Enter: () => {
      const suggestion = items[chosen];
      if (suggestion) pick(suggestion);
    },
  };

  return {
    sections,
    chosen: items[chosen],
    pick,
    close,
    onChangeText() {
      setChosen(-1);
      setOpen(!isApplying.current);
    },
    onKeyPress(event: { nativeEvent: { key: string }; preventDefault(): void }) {
      const { key } = event.nativeEvent;
      const isTaken = items.length > 0 && (key !== 'Enter' || items[chosen]) && keys[key];
      if (Platform.OS !== 'web' || !isTaken) return;
      event.preventDefault();
      isTaken();
    },
  };
}

type Suggestions = ReturnType<typeof useItemSuggestions>;

interface CodeFieldProps {
  form: FormState;
  suggestions: Suggestions;
  autoFocus: boolean;
  onHeight: (height: number) => void;
}

export function InvoiceItemCodeWithAutofill({
  form,
  suggestions,
  autoFocus,
  onHeight,
}: CodeFieldProps) {
  return (
    <View onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}>
      <MultilineFieldSmall
        form={form}
        name="code"
        placeholder={useIntl().formatMessage(invoiceMessages.descriptionLabel)}
        accessibilityLabel="Invoice item code field"
        autoFocus={autoFocus}
        onChangeText={suggestions.onChangeText}
        onKeyPress={suggestions.onKeyPress}
        onBlur={suggestions.close}
      />
    </View>
  );
}

/** Lies over the section that holds the text field. */
export function ItemSuggestionList({
  suggestions,
  top,
}: {
  suggestions: Suggestions;
  top: number;
}) {
  const { sections, chosen, pick, close } = suggestions;
  const rowCount = sections.reduce((count, { items }) => count + items.length + 1, 0);
  if (rowCount === 0) return null;
  return (
    <SuggestionPanel top={top} isFull={rowCount > 5} onClose={close}>
      {sections.map(({ title, items }) => (
        <View key={title}>
          <ListHeader left={title} />
          {items.map(item => (
            <ItemSearchRow
              key={item.remoteId}
              item={item}
              isChosen={item === chosen}
              onPress={() => pick(item)}
            />
          ))}
        </View>
      ))}
    </SuggestionPanel>
  );
}

interface ItemSearchRowProps {
  item: Suggestion;
  isChosen: boolean;
  onPress: () => void;
}

const ItemSearchRow = ({ item, isChosen, onPress }: ItemSearchRowProps) => (
  <Row
    clickable
    list
    separator
    accessibilityLabel={`Autofill item ${item.code}`}
    onPress={onPress}
    style={isChosen && styles.chosen}
    left={<Text numberOfLines={2}>{item.code}</Text>}
    right={<SecondaryText>{formatCurrency(item.rate, 3)}</SecondaryText>}
  />
);

const styles = StyleSheet.create({ chosen: { backgroundColor: 'rgba(0, 0, 0, 0.07)' } });
