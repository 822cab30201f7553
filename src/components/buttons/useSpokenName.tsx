import { Children, isValidElement, type ReactNode, useId } from 'react';
import { Platform, StyleSheet, Text } from 'react-native';

/** The words that stand in the elements themselves. */
const wordsIn = (content: ReactNode): string =>
  Children.toArray(content)
    .map(child =>
      isValidElement<{ children?: ReactNode }>(child) ? wordsIn(child.props.children) : child,
    )
    .join('');

const spoken = (words: string) => ` ${words.trim().toLowerCase()} `;

/** Whether somebody who reads the label aloud says what the element shows. */
export function saysAll(label: string, content: ReactNode): boolean {
  const words = wordsIn(content);
  return !words || spoken(label).includes(spoken(words));
}

/**
 * Browsers name an element by its label and then by what it shows, so that people can speak to it in the words they
 * see; phones by the label alone. `shownId` is for the view that holds what shows, `hiddenLabel` for beside it.
 * A text that shows the label itself may stand for it: give its id.
 */
export function useSpokenName(label: string | undefined, labelId?: string) {
  const id = useId();
  if (Platform.OS !== 'web' || !label) return {};
  const shownId = `${id}shown`;
  return {
    shownId,
    naming: { 'aria-labelledby': labelId ? `${shownId} ${labelId}` : `${id} ${shownId}` },
    hiddenLabel: labelId ? null : (
      <Text nativeID={id} style={styles.hidden}>
        {label}
      </Text>
    ),
  };
}

const styles = StyleSheet.create({ hidden: { display: 'none' } });
