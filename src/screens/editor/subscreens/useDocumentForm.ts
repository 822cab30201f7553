import type { Form } from '../../../components/form';
import { type ScreenFormOptions, useScreenForm } from '../../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../../navigation/useUnfinishedForm';

interface DocumentFormOptions<Values extends object>
  extends Pick<ScreenFormOptions<Values>, 'navigation' | 'getInitialValues' | 'validate'> {
  /** What the editor's handler is given for these values. */
  toResult: (values: Values) => unknown[];
  /** Gives the result to the editor. */
  hand: (...result: never[]) => unknown;
  /** Runs before the result is handed over. */
  beforeHanding?: (values: Values) => unknown;
}

/** The form of an editor sub-screen. What is typed survives the end of the app and of the session. */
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
  useUnfinishedForm(form);
  return form;
}
