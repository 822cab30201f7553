import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { Touchable } from '../../components/buttons';
import { type GlyphName, Icon } from '../../components/icons';
import { Text } from '../../components/text';
import { AppTheme, Colors } from '../../components/theme';
import { invoiceMessages } from '../../i18n/messages';
import { isTablet } from '../../platform/deviceInfo';
import {
  getColorSwatchDimensions,
  hexColorRegex,
  isCustomColor,
  noColor,
  sanitizeColor,
} from './colors';
import { Orientation, useOrientation } from './useOrientation';

const selectedBorderColor = Colors.blue._700;

const useIsWideTablet = () => useOrientation() === Orientation.LANDSCAPE && isTablet();

interface SquareProps {
  fill: string;
  borderColor: string;
  isChosen: boolean;
  icon?: GlyphName;
  iconColor: string;
  label: string;
  testID?: string;
  onChoose: () => void;
}

/** Acts when it is touched, before the finger is lifted. */
function SquareButton({
  fill,
  borderColor,
  isChosen,
  icon,
  iconColor,
  label,
  testID,
  onChoose,
}: SquareProps) {
  const { side, gap } = getColorSwatchDimensions(useWindowDimensions().width, useIsWideTablet());
  // Screen readers press without touching, and the quickest clicks are over before they count as touches.
  const hasActed = useRef(false);
  return (
    <Touchable
      testID={testID}
      accessibilityLabel={label}
      aria-pressed={isChosen}
      onPressIn={() => {
        hasActed.current = true;
        onChoose();
      }}
      onPress={() => {
        if (!hasActed.current) onChoose();
        hasActed.current = false;
      }}
      style={[
        styles.square,
        {
          width: side,
          height: side,
          marginRight: gap,
          marginBottom: gap,
          backgroundColor: fill,
          borderWidth: isChosen ? 2 : 1,
          borderColor: isChosen ? selectedBorderColor : borderColor,
        },
      ]}
    >
      {icon ? <Icon name={icon} size={0.4 * side} color={iconColor} /> : null}
    </Touchable>
  );
}

interface BoxProps {
  selectedColor: string;
  onChange: (color: string) => void;
}

const COLOR_DIGITS = 6;

/** The six digits of a colour of the user's own. A colour stays chosen until the next one is complete. */
function CustomColorBox({ selectedColor, onChange }: BoxProps) {
  const [accepted, setAccepted] = useState(selectedColor);
  const [digits, setDigits] = useState(selectedColor.slice(1));
  const { formatMessage } = useIntl();
  const read = (text: string) => {
    // Colours are often pasted with their sign.
    const typed = text.replace('#', '');
    // A full field takes no more: a digit typed in front would push out the last one.
    if (typed.length > COLOR_DIGITS && digits.length === COLOR_DIGITS) return;
    const kept = typed.slice(0, COLOR_DIGITS);
    setDigits(kept);
    const color = sanitizeColor(kept);
    if (!hexColorRegex.test(color) || color === selectedColor.toUpperCase()) return;
    setAccepted(color);
    onChange(color);
  };
  return (
    <View testID="customColorBox" style={styles.box}>
      {hexColorRegex.test(accepted) ? (
        <View
          testID="customColorPreviewSquare"
          style={[styles.preview, { backgroundColor: selectedColor }]}
        />
      ) : null}
      <Text>#</Text>
      <TextInput
        testID="customColorInput"
        accessibilityLabel={formatMessage(invoiceMessages.templatesColorHexTitle)}
        value={digits}
        onChangeText={read}
        autoFocus={!accepted}
        autoCapitalize="none"
        autoCorrect={false}
        style={styles.input}
      />
    </View>
  );
}

/** The colours for documents, none at all, or one of the user's own. */
export function ColorSelect({ selectedColor, onChange }: BoxProps) {
  const { formatMessage } = useIntl();
  const isCustom = isCustomColor(selectedColor);
  const isWideTablet = useIsWideTablet();
  const heading = [styles.heading, isWideTablet && styles.narrow];
  const special = {
    fill: Colors.grey._0,
    borderColor: AppTheme.border,
    iconColor: AppTheme.text.secondary,
  };
  return (
    <View testID="colorSelect" style={styles.panel}>
      <Text role="heading" style={heading}>
        {formatMessage(invoiceMessages.templatesColorTitle)}
      </Text>
      <View style={[styles.row, isWideTablet && styles.atMostNarrow]}>
        <SquareButton
          {...special}
          testID="noColorButton"
          label="No color"
          icon="blocked"
          isChosen={selectedColor === noColor}
          onChoose={() => onChange(noColor)}
        />
        {AppTheme.colorPicker.map(color => (
          <SquareButton
            key={color}
            fill={color}
            borderColor={color}
            iconColor={Colors.grey._0}
            label={color}
            icon={selectedColor === color ? 'solid-circle-check' : undefined}
            isChosen={selectedColor === color}
            onChoose={() => onChange(color)}
          />
        ))}
        <SquareButton
          {...special}
          testID="customColorButton"
          label="Custom color"
          icon="paint-brush"
          isChosen={isCustom}
          onChoose={() => onChange('')}
        />
      </View>
      {isCustom ? (
        <>
          <Text role="heading" style={heading}>
            {formatMessage(invoiceMessages.templatesColorHexTitle)}
          </Text>
          <View style={[styles.field, isWideTablet && styles.atMostNarrow]}>
            <CustomColorBox selectedColor={selectedColor} onChange={onChange} />
          </View>
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { alignItems: 'center' },
  heading: { width: '100%', fontWeight: 'bold', marginBottom: 8 },
  narrow: { width: '40%' },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  atMostNarrow: { maxWidth: '40%' },
  square: { borderRadius: 3, alignItems: 'center', justifyContent: 'center' },
  field: { width: '100%' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 50,
    paddingHorizontal: 6,
    backgroundColor: Colors.grey._0,
    borderWidth: 1,
    borderColor: Colors.grey._300,
    borderRadius: 6,
  },
  preview: {
    width: 38,
    height: 38,
    marginRight: 8,
    borderRadius: 3,
    borderWidth: 1,
    borderColor: Colors.grey._400,
  },
  input: { flex: 1, height: '100%', paddingHorizontal: 4, fontSize: 16 },
});
