export type { FieldProps } from './BaseField';
export {
  createForm,
  type Form,
  type FormErrors,
  type FormOptions,
  type FormState,
} from './createForm';
export { Dropdown, type DropdownItem } from './Dropdown';
export { DropdownField } from './DropdownField';
export { FieldRow } from './FieldRow';
export * from './keystrokes';
export { KeptFromRow } from './KeptFromRow';
export { MultipleEmailsField } from './MultipleEmailsField';
export { OnboardingInputField } from './OnboardingInputField';
export { SwitchField } from './SwitchField';
export * from './textFields';
export { ThemedSwitch } from './ThemedSwitch';
export { unwatched, useField, useForm } from './useForm';
export { useKeyboardVisible } from './useKeyboardVisible';
