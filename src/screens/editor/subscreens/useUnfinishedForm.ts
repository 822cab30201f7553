import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { type Form, unwatched } from '../../../components/form';
import { type FormNavigation, ownWays } from '../../../navigation/useScreenForm';
import { getSessionState } from '../../../seams/session';
import { type FormOrigin, keepUnfinishedForm } from './unfinishedForm';

/** What is typed into a form that a document opened survives the end of the app and of the session. */
export function useUnfinishedForm<Values extends object>(form: Form<Values>): void {
  const navigation = useNavigation<FormNavigation>();
  // The same screen may also edit something that no document waits for.
  const { origin } = (useRoute().params ?? {}) as { origin?: FormOrigin };
  const opened = useRef(origin);
  useEffect(() => {
    if (!opened.current) return undefined;
    const { typed } = opened.current;
    // The screen's own view of the form would make the whole screen draw again with every key.
    const state = unwatched(form);
    const { forget, keepNow, stop } = keepUnfinishedForm(opened.current, state);
    if (typed) state.setValues(typed);
    // A phone may end an app that isn't in front, and a browser's page is gone once it is hidden by a reload.
    const hiding = AppState.addEventListener('change', keepNow);
    const stopListening = navigation.addListener('beforeRemove', ({ data }) => {
      const isStored = state.isValid && getSessionState().sessionToken;
      if (ownWays.includes(data.action.type) || isStored) forget();
    });
    return () => {
      stopListening();
      hiding.remove();
      stop();
    };
  }, [form, navigation]);
}
