import { type ComponentRef, useEffect, useRef, useState } from 'react';
import {
  type LayoutRectangle,
  Platform,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { TailwindColors } from '../../assets/theme/palettes';
import { PlatformValue } from '../../platform/platformHelpers';
import { Touchable } from '../buttons/Touchable';
import { DialogLayer } from '../dialogs/DialogLayer';
import { ChevronDownIcon, SelectedIcon } from '../icons/formIcons';
import { shrinkToFit } from '../text/shrinkToFit';
import { Text } from '../text/texts';

export interface DropdownItem<Value = string> {
  label: string;
  value: Value;
  /** A shorter text for the closed box. */
  selectedLabel?: string;
  /** Follows the label in the list. */
  labelProp?: string;
}

export interface DropdownProps<Value> {
  selectedValue: Value | undefined;
  data: readonly DropdownItem<Value>[];
  onChange: (value: Value) => void;
  maxHeight?: number;
  useSelectedLabel?: boolean;
  withLabelProp?: boolean;
  accessibilityLabel?: string;
  testID?: string;
  extStyles?: {
    dropdown?: StyleProp<ViewStyle>;
    container?: StyleProp<ViewStyle>;
    text?: StyleProp<TextStyle>;
  };
}

// Options belong in one in the browser; phones don't know the role.
const listbox = Platform.OS === 'web' ? ({ role: 'listbox' } as object) : undefined;

/** Browsers open their own choosers, and take a choice, by more keys than Enter. */
const pressedBy = (keys: readonly string[], press: () => void) =>
  Platform.select<object>({
    web: {
      onKeyDown: (event: KeyboardEvent) => {
        if (!keys.includes(event.key)) return;
        event.preventDefault();
        press();
      },
    },
  });

const rowHeight = 44;
const gap = 4;
const edge = 8;

/** A closed box that opens a list of choices under it, or above it where there is no room. */
export function Dropdown<Value extends string | number>({
  selectedValue,
  data,
  onChange,
  maxHeight = 240,
  useSelectedLabel,
  withLabelProp,
  accessibilityLabel,
  testID,
  extStyles,
}: DropdownProps<Value>) {
  const box = useRef<ComponentRef<typeof View>>(null);
  const [frame, setFrame] = useState<LayoutRectangle>();
  const selected = data.find(({ value }) => value === selectedValue);
  const shown = (useSelectedLabel && selected?.selectedLabel) || selected?.label || '';

  const open = () =>
    box.current?.measureInWindow((x, y, width, height) => setFrame({ x, y, width, height }));

  return (
    <>
      <Touchable
        ref={box}
        role="combobox"
        aria-expanded={frame !== undefined}
        accessibilityLabel={accessibilityLabel ? `${accessibilityLabel}, ${shown}` : shown}
        testID={testID}
        onPress={open}
        {...pressedBy([' ', 'ArrowDown', 'ArrowUp'], open)}
        style={[styles.box, extStyles?.dropdown]}
      >
        <Text
          key={shown}
          ref={shrinkToFit}
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.shown, extStyles?.text]}
        >
          {shown}
        </Text>
        <ChevronDownIcon width={18} height={18} color={TailwindColors.grey._500} />
      </Touchable>
      {frame ? (
        <DropdownList
          frame={frame}
          maxHeight={maxHeight}
          style={extStyles?.container}
          label={accessibilityLabel}
          items={data.map(item => ({
            value: item.value,
            isSelected: item === selected,
            text: withLabelProp && item.labelProp ? `${item.label} ${item.labelProp}` : item.label,
          }))}
          onClose={() => setFrame(undefined)}
          onChoose={value => {
            setFrame(undefined);
            onChange(value);
          }}
        />
      ) : null}
    </>
  );
}

interface DropdownListProps<Value> {
  frame: LayoutRectangle;
  maxHeight: number;
  style?: StyleProp<ViewStyle>;
  label?: string;
  items: { value: Value; text: string; isSelected: boolean }[];
  onClose: () => void;
  onChoose: (value: Value) => void;
}

function DropdownList<Value extends string | number>({
  frame,
  maxHeight,
  style,
  label,
  items,
  onClose,
  onChoose,
}: DropdownListProps<Value>) {
  const window = useWindowDimensions();
  const height = Math.min(maxHeight, items.length * rowHeight + 2);
  const below = frame.y + frame.height + gap;
  const hasRoomBelow = below + height <= window.height - edge;
  const top = hasRoomBelow ? below : Math.max(edge, frame.y - gap - height);
  const selectedRow = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => selectedRow.current?.focus(), []);
  const selectedIndex = items.findIndex(({ isSelected }) => isSelected);

  return (
    <DialogLayer
      label={label}
      isDimmed={false}
      onDismiss={onClose}
      placement={{ alignItems: 'flex-start', justifyContent: 'flex-start', padding: 0 }}
    >
      <View
        {...listbox}
        style={[styles.list, { top, left: frame.x, width: frame.width, height }, style]}
      >
        <ScrollView
          keyboardShouldPersistTaps="always"
          contentOffset={{ x: 0, y: Math.max(0, (selectedIndex - 1) * rowHeight) }}
        >
          {items.map(({ value, text, isSelected }) => (
            <Touchable
              key={value}
              ref={isSelected ? selectedRow : undefined}
              role="option"
              aria-selected={isSelected}
              onPress={() => onChoose(value)}
              {...pressedBy([' '], () => onChoose(value))}
              style={styles.item}
            >
              <Text
                ref={shrinkToFit}
                numberOfLines={1}
                adjustsFontSizeToFit
                style={[
                  styles.itemText,
                  { fontWeight: isSelected ? PlatformValue('600', '700') : '400' },
                ]}
              >
                {text}
              </Text>
              {isSelected ? <SelectedIcon width={18} height={18} /> : null}
            </Touchable>
          ))}
        </ScrollView>
      </View>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    height: 46,
    paddingHorizontal: 12,
    gap: 8,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: TailwindColors.grey._300,
    backgroundColor: '#fff',
  },
  shown: { flex: 1 },
  list: {
    position: 'absolute',
    backgroundColor: '#fff',
    borderWidth: 1,
    borderColor: TailwindColors.grey._300,
    borderRadius: PlatformValue(5, 6),
    overflow: 'hidden',
    boxShadow: '0 6px 20px rgba(15, 23, 42, 0.18)',
  },
  item: {
    height: rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    gap: 8,
  },
  itemText: { flexShrink: 1, fontSize: 16, lineHeight: 24 },
});
