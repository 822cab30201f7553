import type { FormState } from '../components/form';
import { AsyncStorageKeys } from '../config/keys';
import type { DocTypes } from '../domain/docTypes';
import { RClient, RExpense, RItem, realm } from '../models/database';
import { getInvoiceByRemoteId } from '../models/documents/record';
import { isSame } from '../models/merging/values';
import { keyValueStore } from '../platform/keyValue';
import { isOtherTabOpen, ownTab } from '../platform/otherTabs';
import { navigateAlong, navigateToInvoice } from './navigationService';
import type { settingsRoutes } from './routeGroups';
import { homeOf } from './routePaths';
import type { RouteName } from './routes';

interface Typed {
  /** What had been changed in the form when the app or the session ended, if it is open once more. */
  typed?: object;
}

/** The form belongs to a document, which opens it again. */
export interface DocumentForm extends Typed {
  documentId: string;
  docType: DocTypes;
  screen: RouteName;
  /** The payment record that is being changed, and not a new one. */
  paymentId?: string;
  isDeposit?: boolean;
  /** An invoice is mailed, or a reminder of it. */
  emailType?: string;
}

/** The form is one record's of a list, which opens it again. */
export interface ListForm extends Typed {
  list: 'ClientListScreen' | 'ItemListScreen' | 'ExpenseListScreen';
  remoteId: string;
}

/** The form is the whole of a screen of the settings. */
export interface SettingsForm extends Typed {
  settings: (typeof settingsRoutes)[number];
}

export type FormOrigin = DocumentForm | ListForm | SettingsForm;
export type Unfinished<Origin extends FormOrigin> = Origin & { typed: object };
type UnfinishedForm = Unfinished<DocumentForm> | Unfinished<ListForm> | Unfinished<SettingsForm>;

const recordsOf = { ClientListScreen: RClient, ItemListScreen: RItem, ExpenseListScreen: RExpense };

/** The parameters of a screen whose form can be opened again. */
export const withOrigin = <Params extends object>(params: Params, origin?: FormOrigin): Params => ({
  ...params,
  origin,
});

/** A form is stored this long after a key was pressed, also while others follow, so that typing never waits for it. */
const delay = 300;

/** By these a document finds the line, photo or payment that the form was about. */
const namesPart = ['remoteId', 'index'];

const keyOf = (tab: string) => `${AsyncStorageKeys.UNFINISHED_FORM}/${tab}`;

/** Whose form was stored last: an earlier one, whose screen is still sliding away, must not remove it. */
let stored: FormOrigin | undefined;

const store = (form: FormOrigin) =>
  keyValueStore.setItem(keyOf(ownTab()), JSON.stringify(form)).catch(() => undefined);
const remove = (tab: string) => keyValueStore.removeItem(keyOf(tab)).catch(() => undefined);

/**
 * Remembers what is typed into a form, whether it is valid yet or not, in case the app or the session ends before it
 * is submitted. It is forgotten only when that is asked for.
 */
export function keepUnfinishedForm(origin: FormOrigin, form: FormState) {
  // A form that is open once more is still remembered from before.
  if (origin.typed) stored = origin;
  let initial = form.values as Readonly<Record<string, unknown>>;
  const { generation } = realm();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const keep = () => {
    clearTimeout(timer);
    timer = undefined;
    // After a log-out the device is another account's.
    if (realm().generation !== generation) return;
    stored = origin;
    // What nobody touched may have moved on by the time the form opens again.
    const typed = Object.fromEntries(
      Object.entries(form.values).filter(
        ([name, value]) => namesPart.includes(name) || !isSame(value, initial[name]),
      ),
    );
    // A new picture is stored only with the form.
    delete typed.photoChanged;
    void store({ ...origin, typed });
  };
  // A phone's screen slides away for a while, and hears that the form has been submitted.
  let forgotten: object | undefined;
  const forget = () => {
    clearTimeout(timer);
    timer = undefined;
    forgotten = form.values;
    if (stored === origin) void remove(ownTab());
  };
  const stopListening = form.subscribe(() => {
    if (forgotten && isSame(form.values, forgotten)) return;
    // Typed and taken back again, or the record behind it was stored elsewhere.
    if (!form.dirty) {
      initial = form.values as typeof initial;
      forget();
      return;
    }
    timer ??= setTimeout(keep, delay);
  });
  /** Stores at once what was typed last: the app may end without another turn. */
  const keepNow = () => {
    if (timer) keep();
  };
  return {
    forget,
    keepNow,
    /** The form is closing. */
    stop() {
      stopListening();
      keepNow();
    },
  };
}

const withDates = (name: string, value: unknown) =>
  typeof value === 'string' && (name === 'date' || name === 'dueDate') ? new Date(value) : value;

/** The form that this tab had open, or one of a tab that is gone. What another tab is at stays there. */
async function findUnfinishedForm(): Promise<UnfinishedForm | undefined> {
  const start = keyOf('');
  for (const key of await keyValueStore.getAllKeys()) {
    if (!key.startsWith(start)) continue;
    const tab = key.slice(start.length);
    if (await isOtherTabOpen(tab)) continue;
    const text = await keyValueStore.getItem(key);
    await remove(tab);
    if (text) return JSON.parse(text, withDates) as UnfinishedForm;
  }
  return undefined;
}

let waiting: Unfinished<DocumentForm> | undefined;

/** There is nothing left that the form could change. */
export const forgetUnfinishedForm = (): void => void remove(ownTab());

/**
 * Opens the document, the list or the settings again into whose form something was typed when the app or the session
 * ended. Called when the signed-in part of the app shows.
 */
export async function returnToUnfinishedForm(): Promise<void> {
  const form = await findUnfinishedForm();
  if (!form) return;
  if ('list' in form) {
    if (realm().get(recordsOf[form.list] as typeof RClient, form.remoteId)?.deleted) return;
    await store(form);
    navigateAlong(homeOf(form.list).path, { unfinished: form });
    return;
  }
  if ('settings' in form) {
    await store(form);
    navigateAlong(homeOf(form.settings).path, withOrigin({}, form));
    return;
  }
  const known = getInvoiceByRemoteId(form.documentId);
  if (known?.deleted) return;
  // From here on it is this tab's, also if that ends before the form shows.
  await store(form);
  waiting = form;
  navigateToInvoice(form.docType, known?.remoteId);
}

/** The form that the document just opened is to open in turn, once. */
export function takeUnfinishedForm(): Unfinished<DocumentForm> | undefined {
  const form = waiting;
  waiting = undefined;
  return form;
}
