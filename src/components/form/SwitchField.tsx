import type { StyleProp, SwitchProps, TextStyle } from 'react-native';
import { Spacer } from '../containers/containers';
import { Row } from '../rows/Row';
import { FieldLabel, SecondaryText } from '../text/texts';
import type { FormState } from './createForm';
import { KeptFromRow } from './KeptFromRow';
import { ThemedSwitch } from './ThemedSwitch';
import { useField } from './useForm';

export interface SwitchFieldProps extends Omit<SwitchProps, 'value'> {
  form: FormState;
  name: string;
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  secondaryLabel?: string;
  /** The whole row flips the switch. */
  clickable?: boolean;
  onToggle?: (value: boolean) => void;
  onValueChange?: (value: boolean) => void;
}

export function SwitchField({
  form,
  name,
  label,
  labelStyle,
  secondaryLabel,
  accessibilityLabel,
  clickable,
  onToggle,
  onValueChange,
  ...rest
}: SwitchFieldProps) {
  const value = Boolean(useField(form, name).value);
  const set = (next: boolean) => {
    form.setFieldValue(name, next);
    onToggle?.(next);
  };
  return (
    <Row
      clickable={clickable}
      // The switch itself is what the keyboard and screen readers reach.
      ref={undefined}
      tabIndex={-1}
      onPress={() => set(!value)}
      centerRight
      left={
        <>
          {label ? (
            <FieldLabel style={labelStyle} testID="switchFieldPrimaryText">
              {label}
            </FieldLabel>
          ) : null}
          {secondaryLabel ? (
            <>
              <Spacer />
              <SecondaryText testID="switchFieldSecondaryText">{secondaryLabel}</SecondaryText>
            </>
          ) : null}
        </>
      }
      right={
        <KeptFromRow>
          <ThemedSwitch
            {...rest}
            value={value}
            accessibilityLabel={`${accessibilityLabel ?? label ?? ''}:${value}`}
            onValueChange={next => {
              onValueChange?.(next);
              set(next);
            }}
          />
        </KeptFromRow>
      }
    />
  );
}
