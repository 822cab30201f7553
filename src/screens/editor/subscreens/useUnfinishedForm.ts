import { useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { type Form, unwatched } from '../../../components/form';
import { type FormOrigin, keepUnfinishedForm } from './unfinishedForm';

/** What is typed into a form that a document opened survives the end of the app. */
export function useUnfinishedForm<Values extends object>(
  form: Form<Values>,
  /** What the document's handler is given for these values. */
  toResult: (values: Values) => unknown[],
): void {
  // The same screen may also edit something that no document waits for.
  const { origin } = (useRoute().params ?? {}) as { origin?: FormOrigin };
  const latest = useRef({ origin, toResult });
  latest.current.toResult = toResult;
  useEffect(() => {
    const { current } = latest;
    // The screen's own view of the form would make the whole screen draw again with every key.
    const state = unwatched(form);
    if (!current.origin) return undefined;
    return keepUnfinishedForm(current.origin, state, () => current.toResult(state.values));
  }, [form]);
}
