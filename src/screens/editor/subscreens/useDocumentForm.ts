import { useEffect, useRef } from 'react';
import { type Form, unwatched } from '../../../components/form';
import { type ScreenFormOptions, useScreenForm } from '../../../navigation/useScreenForm';
import { keepUnfinishedForm } from './unfinishedForm';

interface DocumentFormOptions<Values extends object>
  extends Pick<ScreenFormOptions<Values>, 'navigation' | 'getInitialValues' | 'validate'> {
  /** What the editor's handler is given for these values. */
  toResult: (values: Values) => unknown[];
  /** Gives the result to the editor. */
  hand: (...result: never[]) => unknown;
  /** Runs before the result is handed over. */
  beforeHanding?: (values: Values) => unknown;
}

/** The form of an editor sub-screen. What is typed survives the end of the app too. */
export function useDocumentForm<Values extends object>({
  toResult,
  hand,
  beforeHanding,
  ...options
}: DocumentFormOptions<Values>): Form<Values> {
  const form = useScreenForm<Values>({
    ...options,
    async save(values) {
      await beforeHanding?.(values);
      await hand(...(toResult(values) as never[]));
    },
  });
  const latest = useRef(toResult);
  latest.current = toResult;
  useEffect(() => {
    // The screen's own view of the form would make the whole screen draw again with every key.
    const state = unwatched(form);
    return keepUnfinishedForm(state, () => latest.current(state.values));
  }, [form]);
  return form;
}
