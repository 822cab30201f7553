import { InputMessage, Spacer } from '../containers/containers';
import { LeftColumnContainer } from '../rows/sections';
import { InputText } from '../text/texts';
import type { FormState } from './createForm';
import { Dropdown, type DropdownItem } from './Dropdown';
import { useField } from './useForm';

export interface DropdownFieldProps<Value> {
  form: FormState;
  name: string;
  label: string;
  value: Value | undefined;
  data: readonly DropdownItem<Value>[];
  /** The caller stores the choice; the form itself isn't written. */
  onChange: (value: Value) => void;
  accessibilityLabel?: string;
  maxHeight?: number;
}

export function DropdownField<Value extends string | number>({
  form,
  name,
  label,
  value,
  data,
  onChange,
  accessibilityLabel,
  maxHeight,
}: DropdownFieldProps<Value>) {
  const { isTouched, error } = useField(form, name);
  return (
    <LeftColumnContainer accessibilityLabel={accessibilityLabel}>
      <InputText>{label}</InputText>
      <Spacer size={0.5} />
      <Dropdown
        selectedValue={value}
        data={data}
        onChange={onChange}
        maxHeight={maxHeight}
        accessibilityLabel={label}
      />
      {isTouched && error ? <InputMessage testID="errorText">{error}</InputMessage> : null}
    </LeftColumnContainer>
  );
}
