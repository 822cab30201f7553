import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { type Form, unwatched } from '../components/form';
import { getSessionState } from '../seams/session';
import { settingsRoutes } from './routeGroups';
import {
  type FormOrigin,
  keepUnfinishedForm,
  type ListForm,
  type Unfinished,
} from './unfinishedForm';
import { type FormNavigation, ownWays } from './useScreenForm';

/**
 * What is typed into the form survives the end of the app and of the session. Who opened the screen says where it
 * belongs, or else the screen itself. Gives what forgets it at once: for what must not be sent a second time, should the
 * app end before the screen does.
 */
export function useUnfinishedForm<Values extends object>(
  form: Form<Values>,
  usualOrigin?: FormOrigin,
  /** What takes the screen away, such as a tapped notice, has a valid form stored. */
  { isStoredWhenRemoved = true } = {},
): () => void {
  const navigation = useNavigation<FormNavigation & { setParams(params: object): void }>();
  const route = useRoute();
  const settings = settingsRoutes.find(name => name === route.name);
  const { origin = usualOrigin ?? (settings && { settings }) } = (route.params ?? {}) as {
    origin?: FormOrigin;
  };
  const opened = useRef(origin);
  const forgetNow = useRef<() => void>(undefined);
  useEffect(() => {
    if (!opened.current) return undefined;
    // The screen's own view of the form would make the whole screen draw again with every key.
    const state = unwatched(form);
    const { forget, keepNow, stop } = keepUnfinishedForm(opened.current, state);
    forgetNow.current = forget;
    // A phone may end an app that isn't in front, and a browser's page is gone once it is hidden by a reload.
    const hiding = AppState.addEventListener('change', keepNow);
    const stopListening = navigation.addListener('beforeRemove', ({ data }) => {
      const isStored = isStoredWhenRemoved && state.isValid && getSessionState().sessionToken;
      if (ownWays.includes(data.action.type) || isStored) forget();
    });
    return () => {
      stopListening();
      hiding.remove();
      stop();
    };
  }, [form, navigation, isStoredWhenRemoved]);
  // A browser may show the screen by its address before what was typed is found.
  const typed = origin?.typed;
  useEffect(() => {
    if (!typed) return;
    unwatched(form).setValues(typed);
    // Once: the screen may build its form anew.
    navigation.setParams({ origin: opened.current && { ...opened.current, typed: undefined } });
  }, [form, navigation, typed]);
  return () => forgetNow.current?.();
}

/** Lets a list open the form of its own that was cut short. */
export function useReturningForm(open: (form: Unfinished<ListForm>) => void): void {
  const navigation = useNavigation<{ setParams(params: object): void }>();
  const { unfinished } = (useRoute().params ?? {}) as { unfinished?: Unfinished<ListForm> };
  const latest = useRef(open);
  latest.current = open;
  useEffect(() => {
    if (!unfinished) return;
    navigation.setParams({ unfinished: undefined });
    latest.current(unfinished);
  }, [unfinished, navigation]);
}
