import { useRef, useState, useSyncExternalStore } from 'react';
import { createForm, type Form, type FormOptions, type FormState } from './createForm';

/**
 * The form of a screen. The screen draws again with every change if it reads the form's state
 * while drawing; if it only hands the form to fields, just the field typed into does.
 */
export function useForm<Values extends object>(options: FormOptions<Values>): Form<Values> {
  const latest = useRef(options);
  latest.current = options;
  const [{ watched, version }] = useState(() => {
    const form = createForm(() => latest.current);
    let changes = 0;
    let isRead = false;
    form.subscribe(() => {
      changes += 1;
    });
    const reading = <Key extends keyof Form<Values>>(key: Key) => ({
      get: () => {
        isRead = true;
        return form[key];
      },
    });
    return {
      version: () => (isRead ? changes : 0),
      watched: Object.defineProperties(
        { ...form, source: form },
        {
          values: reading('values'),
          errors: reading('errors'),
          touched: reading('touched'),
          dirty: reading('dirty'),
          isValid: reading('isValid'),
          isSubmitting: reading('isSubmitting'),
        },
      ) as Form<Values>,
    };
  });
  useSyncExternalStore(watched.subscribe, version, version);
  return watched;
}

/** The form without what makes a screen draw again, for code that reads it outside a drawing. */
export const unwatched = <State extends FormState>(form: State): State =>
  (form as { source?: State }).source ?? form;

export interface FieldState {
  value: unknown;
  isTouched: boolean;
  error: string | undefined;
}

/** One field's part of a form; the caller draws again only when that changes. */
export function useField(form: FormState, name: string): FieldState {
  // Reading through the screen's own view of the form would make the whole screen draw again.
  const source = unwatched(form);
  const last = useRef<FieldState>(undefined);
  const read = () => {
    const value = (source.values as Record<string, unknown>)[name];
    const isTouched = source.touched[name] ?? false;
    const error = source.errors[name];
    const { current } = last;
    if (
      !current ||
      !Object.is(current.value, value) ||
      current.isTouched !== isTouched ||
      current.error !== error
    ) {
      last.current = { value, isTouched, error };
    }
    return last.current as FieldState;
  };
  return useSyncExternalStore(source.subscribe, read, read);
}
