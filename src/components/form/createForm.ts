import {
  createFormControl,
  type DefaultValues,
  type FieldValues,
  type Path,
  type PathValue,
} from 'react-hook-form';
import type { z } from 'zod';
import { layTyped } from '../../models/merging/layTyped';
import { isSame } from '../../models/merging/values';

export type FormErrors = Readonly<Record<string, string | undefined>>;

export interface FormOptions<Values extends object> {
  initialValues: Values;
  /** The first rule that a field breaks gives its error text. */
  schema?: z.ZodType;
  /** Rules in plain code, beside the schema or instead of it; the schema's errors come first. */
  validate?: (values: Values) => FormErrors;
  /** Fields that say something only together, such as an amount and what it is a share of: who types one means all. */
  together?: readonly (keyof Values)[];
  /** Saves. Answering `false`, or rejecting, says that it failed. */
  onSubmit: (values: Values) => unknown;
}

/** What a field, and whoever leaves a form, needs of it. Everything is read as it is just now. */
export interface FormState {
  readonly values: object;
  readonly errors: FormErrors;
  readonly touched: Readonly<Record<string, boolean | undefined>>;
  /** Some value differs from the initial ones. */
  readonly dirty: boolean;
  readonly isValid: boolean;
  readonly isSubmitting: boolean;
  setFieldValue(name: string, value: unknown): void;
  setFieldTouched(name: string): void;
  /** Makes every field show its error. */
  touchAll(): void;
  /** Saves if the form is valid, else shows the errors. True once saved. */
  submitForm(): Promise<boolean>;
  subscribe(listener: () => void): () => void;
}

export interface Form<Values extends object> extends FormState {
  readonly values: Values;
  setFieldValue<Name extends keyof Values & string>(name: Name, value: Values[Name]): void;
  setFieldTouched(name: keyof Values & string): void;
  setValues(values: Partial<Values>): void;
  /** What the server had against the values. Shown until one changes or the form is submitted again. */
  setErrors(errors: FormErrors): void;
  /**
   * What was typed, over the given values of the fields that nobody touched. Whatever a form changes, beside the record
   * that it shows, is to be changed by this: only what was typed is meant.
   */
  typedOver(stored: Values): Values;
  /** Starts over, from other values if given. */
  resetForm(initialValues?: Values): void;
}

function findErrors<Values extends object>(options: FormOptions<Values>, values: Values) {
  const errors: Record<string, string | undefined> = {};
  const result = options.schema?.safeParse(values);
  for (const issue of result?.error?.issues ?? []) {
    errors[issue.path.join('.')] ??= issue.message;
  }
  for (const [name, error] of Object.entries(options.validate?.(values) ?? {})) {
    if (error) errors[name] ||= error;
  }
  return errors;
}

/**
 * The state of one form. `getOptions` is asked anew each time, so rules and handlers may change
 * while the form is open. Rules run at once rather than some time later: whoever asks whether the
 * form is valid gets the answer for what is typed now.
 */
export function createForm<Values extends object>(
  getOptions: () => FormOptions<Values>,
): Form<Values> {
  type Fields = Values & FieldValues;
  let began = getOptions().initialValues;
  const control = createFormControl<Fields>({ defaultValues: began as DefaultValues<Fields> });
  const listeners = new Set<() => void>();
  let state = {
    values: control.getValues() as Values,
    touched: {} as Record<string, boolean | undefined>,
    dirty: false,
  };
  let submission: Promise<boolean> | undefined;
  let refusals: FormErrors = {};
  let checked: { values: Values; options: FormOptions<Values>; errors: FormErrors } | undefined;

  const notify = () => {
    for (const listener of listeners) listener();
  };
  control.subscribe({
    formState: { values: true, touchedFields: true, isDirty: true, dirtyFields: true },
    callback: ({ values, touchedFields, isDirty }) => {
      state = {
        values: values as Values,
        touched: { ...(touchedFields as Record<string, boolean>) },
        dirty: isDirty ?? false,
      };
      notify();
    },
  });

  const write = (name: string, value: unknown, touch = false) =>
    control.setValue(name as Path<Fields>, value as PathValue<Fields, Path<Fields>>, {
      shouldDirty: true,
      shouldTouch: touch,
    });

  const refuse = (errors: FormErrors) => {
    refusals = errors;
    checked = undefined;
  };

  const submit = async () => {
    const saved = await getOptions().onSubmit(state.values);
    return saved !== false;
  };

  const form: Form<Values> = {
    get values() {
      return state.values;
    },
    get touched() {
      return state.touched;
    },
    get dirty() {
      return state.dirty;
    },
    get errors() {
      const options = getOptions();
      if (checked?.values !== state.values || checked.options !== options) {
        const errors = { ...refusals, ...findErrors(options, state.values) };
        checked = { values: state.values, options, errors };
      }
      return checked.errors;
    },
    get isValid() {
      return Object.keys(form.errors).length === 0;
    },
    get isSubmitting() {
      return submission !== undefined;
    },
    setFieldValue(name, value) {
      refuse({});
      write(name, value);
    },
    setFieldTouched(name) {
      if (!state.touched[name]) write(name, state.values[name as keyof Values], true);
    },
    setValues(values) {
      for (const [name, value] of Object.entries(values)) write(name, value);
    },
    setErrors(errors) {
      form.touchAll();
      refuse(errors);
      notify();
    },
    touchAll() {
      for (const name of Object.keys(state.values))
        form.setFieldTouched(name as keyof Values & string);
    },
    submitForm() {
      // A second press while saving must not save twice.
      if (submission) return submission;
      refuse({});
      form.touchAll();
      if (!form.isValid) return Promise.resolve(false);
      submission = submit().finally(() => {
        submission = undefined;
        notify();
      });
      notify();
      return submission;
    },
    typedOver(stored) {
      const { together = [] } = getOptions();
      const { values } = state;
      const isOneTyped = together.some(name => !isSame(values[name], began[name]));
      const all = Object.fromEntries(together.map(name => [name, values[name]]));
      return { ...layTyped(began, values, stored), ...(isOneTyped && all) };
    },
    resetForm(initialValues) {
      began = initialValues ?? getOptions().initialValues;
      control.reset(began as DefaultValues<Fields>);
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
  return form;
}
