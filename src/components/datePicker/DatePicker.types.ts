export interface DatePickerProps {
  isVisible: boolean;
  date?: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  /** Gets the chosen day at local midnight. */
  onConfirm: (date: Date) => void;
  onCancel: () => void;
}
