import { afterAll, jest } from '@jest/globals';

type Tools = typeof import('@testing-library/react-native/pure');
/** Anew for each start of the app, which brings a React of its own. */
let tools: Tools = require('@testing-library/react-native/pure');

export interface Alert {
  title: string;
  message: string;
  buttons: { text: string; onPress(): void }[];
}

/** What the fakes have been asked for, and how they behave. */
export const phone = (globalThis as unknown as { __phone: Phone }).__phone;
interface Phone {
  /** A native call's name and arguments. */
  calls: [string, ...unknown[]][];
  alerts: Alert[];
  /** iOS: options and answer of each system sheet that is still open. */
  sheets: [{ options: string[] }, (index: number) => void][];
  /** Where a real phone would have ended the app. */
  crashes: string[];
  log: string[];
  home: string;
  pickedCopies(): string[];
  /** The secure store. */
  secrets: Map<string, string>;
  /** What web views have been given. */
  pages: unknown[];
  /** Ends the page that a web view has shown last. */
  endPage(): void;
  offline: boolean;
  /** The notice whose tap opens the app. */
  tapped?: { notification: { request: object } };
  /** Method, address and status of each request so far. */
  requests: string[];
  fetch: typeof fetch;
  /** Puts the fakes under the React Native that was just loaded. */
  listen(): void;
}

/** Counts the starts of the app. */
let life = 0;
const inThisLife = <Args extends unknown[]>(work: (...args: Args) => unknown) => {
  const begun = life;
  return (...args: Args) => void (begun === life && work(...args));
};
// An app that has ended does nothing more: neither its timers nor the answers to its requests reach it, nor the next one.
for (const name of ['setTimeout', 'setInterval', 'setImmediate'] as const) {
  const begin = globalThis[name] as (work: () => void, ...rest: unknown[]) => unknown;
  const beginInLife = (work: () => void, ...rest: unknown[]) => begin(inThisLife(work), ...rest);
  Object.assign(globalThis, { [name]: beginInLife });
}
const ask = phone.fetch;
phone.fetch = (...given) =>
  new Promise((resolve, reject) => {
    ask.apply(phone, given).then(inThisLife(resolve), inThisLife(reject));
  });

export const pause = (ms = 50) =>
  tools.act(async () => {
    await new Promise(resolve => setTimeout(resolve, ms));
  });

type Node = Exclude<ReturnType<Tools['screen']['toJSON']>, unknown[]> | string;
const textsIn = (node: Node | Node[]): string[] => {
  if (!node) return [];
  if (typeof node === 'string') return [node];
  return (Array.isArray(node) ? node : ((node.children ?? []) as Node[])).flatMap(textsIn);
};
export const texts = () => textsIn(tools.screen.toJSON());

export async function until<T>(
  look: () => T | Promise<T>,
  what: string,
  limit = 120_000,
): Promise<NonNullable<T>> {
  for (const end = Date.now() + limit; ; await pause()) {
    const isLate = Date.now() > end;
    const found = await look();
    if (found) return found as NonNullable<T>;
    if (isLate) break;
  }
  const last = phone.log.filter(line => /^(warn|error)/.test(line)).slice(-8);
  throw new Error(
    [`Not seen: ${what}`, texts().join(' | '), JSON.stringify(phone.alerts), ...last].join('\n'),
  );
}

/** Screens below the one that shows stay in the tree, so the last match counts. */
export const labelled = (label: string) =>
  tools.screen.queryAllByLabelText(label, { exact: true }).at(-1);
export const identified = (id: string) => tools.screen.queryAllByTestId(id).at(-1);
export const written = (text: string | RegExp) => tools.screen.queryAllByText(text).at(-1);

const isReached = (node: Node) =>
  typeof node === 'object' && (node?.props.focusable || node?.props.accessible);

/** What TalkBack reads of an element: its own label and value, else whatever in it isn't reached by itself. */
const readOut = (node: Node): string[] => {
  if (!node || typeof node === 'string') return node ? [node] : [];
  const { accessibilityLabel, accessibilityValue, collapsable } = node.props;
  // React Native makes no view of one that seems to draw nothing, and its label goes with it.
  const exists = node.type !== 'View' || isReached(node) || collapsable === false;
  const own = exists ? [accessibilityLabel, accessibilityValue?.text].filter(Boolean) : [];
  if (own.length > 0) return own;
  return ((node.children ?? []) as Node[]).filter(child => !isReached(child)).flatMap(readOut);
};

/** What Android's screen reader says of the element with this label, or around it. */
export function spoken(label: string): string {
  let found: Node = null;
  const look = (node: Node, around: Node) => {
    if (!node || typeof node === 'string') return;
    const reached = isReached(node) ? node : around;
    if (node.props.accessibilityLabel === label) found = reached;
    for (const child of (node.children ?? []) as Node[]) look(child, reached);
  };
  for (const node of [tools.screen.toJSON()].flat()) look(node, null);
  return readOut(found).join(', ');
}

async function press(look: typeof labelled, what: string) {
  const found = await until(() => look(what), what);
  await tools.act(async () => void tools.fireEvent.press(found));
  await pause(30);
}
export const tap = (label: string) => press(labelled, label);
export const tapId = (id: string) => press(identified, id);
export const tapText = (text: string) => press(written, text);

/** `isLeft: false` keeps the focus there, for lists that show while one types. */
export async function fill(label: string, value: string, isLeft = true) {
  const field = await until(() => labelled(label), label);
  await tools.act(async () => void tools.fireEvent(field, 'focus', { nativeEvent: {} }));
  await tools.act(async () => void tools.fireEvent.changeText(field, value));
  if (isLeft) await tools.act(async () => void tools.fireEvent(field, 'blur', { nativeEvent: {} }));
}

/** Chooses from the menu that just opened: the system's sheet on iOS, the app's own on Android. */
export async function choose(entry: string) {
  if (process.env.EXPO_OS !== 'ios') return tapText(entry);
  const isOffered = () => phone.sheets[0]?.[0].options.includes(entry);
  await until(isOffered, `${entry} in a sheet`);
  const [{ options }, answer] = phone.sheets.shift()!;
  await tools.act(async () => answer(options.indexOf(entry)));
}

/** The app shows the next alert only after this. */
export async function answer(text?: string): Promise<Alert> {
  const alert = await until(() => phone.alerts.shift(), 'an alert');
  const button = alert.buttons.find(each => each.text === text) ?? alert.buttons.at(-1);
  await tools.act(async () => button?.onPress());
  return alert;
}

export const called = (name: string) => phone.calls.filter(call => call[0] === name);

const load = () => {
  require('../src/i18n/polyfills');
  require('../src/app/startApp').startApp();
};

export async function start() {
  load();
  const { App } = require('../src/app/App');
  tools.render(require('react').createElement(App));
  await pause();
}

afterAll(() => {
  tools.cleanup();
  life += 1;
});

async function end() {
  tools.cleanup();
  await pause(500);
  life += 1;
  jest.resetModules();
  tools = require('@testing-library/react-native/pure');
  for (const module of nativeEmitters)
    for (const name of [TASK, NOTICE, QUESTION, 'onDevicePushToken'])
      module.removeAllListeners(name);
  phone.listen();
}

/** The system has ended the app, and somebody opens it again: only what was stored is left. */
export async function restart() {
  await end();
  await start();
}

/** The system has ended the app, and starts it again without showing it. */
export async function wake() {
  await end();
  load();
}

type NativeEmitter = {
  emit(name: string, event: object): void;
  removeAllListeners(name: string): void;
};
const { ExpoTaskManager, ExpoNotificationsEmitter, ExpoNotificationsHandlerModule, ...others } = (
  globalThis as unknown as { expo: { modules: Record<string, NativeEmitter> } }
).expo.modules as Record<
  | 'ExpoTaskManager'
  | 'ExpoNotificationsEmitter'
  | 'ExpoNotificationsHandlerModule'
  | 'ExpoPushTokenManager',
  NativeEmitter
>;
const nativeEmitters = [
  ExpoTaskManager,
  ExpoNotificationsEmitter,
  ExpoNotificationsHandlerModule,
  others.ExpoPushTokenManager,
];
const TASK = 'TaskManager.executeTask';
const NOTICE = 'onDidReceiveNotification';
const QUESTION = 'onHandleNotification';

/** A message of the backend arrives. An app that shows gets it both as a notice and as a task. */
export function push(message: Record<string, unknown>, isShown: boolean) {
  const isIos = process.env.EXPO_OS === 'ios';
  const data = isIos ? message : { data: JSON.stringify(message) };
  const trigger = { type: 'push', ...(isIos && { payload: { ...message, aps: {} } }) };
  const content = { title: null, data: isIos ? null : data };
  if (isShown) {
    const notification = { request: { identifier: 'a', content, trigger } };
    ExpoNotificationsEmitter.emit(NOTICE, notification);
    // iPhones don't ask about a message without words.
    if (!isIos) ExpoNotificationsHandlerModule.emit(QUESTION, { id: 'a', notification });
  }
  const executionInfo = { eventId: 'e', taskName: 'SyncTask' };
  ExpoTaskManager.emit(TASK, { data: { data, notification: null }, error: null, executionInfo });
}

const post = async (path: string, body: object, session = '') => {
  const reply = await phone.fetch(`${process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL}${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-fm-session': session },
    body: JSON.stringify(body),
  });
  return reply.json();
};

/** An account that has answered the questions after the sign-up. */
export async function newUser() {
  const user = { email: `${Math.random().toString(36).slice(2)}@example.com`, password: 'secret1' };
  const guest = await post('/api/v3/app/createGuestAccount', {});
  const { session } = await post('/api/v3/app/signup', user, guest.sessionToken);
  await post('/_test/onboarded', {}, session.sessionToken);
  return { ...user, session: session.sessionToken as string };
}

export async function logIn({ email, password }: { email: string; password: string }) {
  await tap('Login');
  await fill('Login Email Field', email);
  await fill('Login Password Field', password);
  await tap('Login button');
}

interface Event {
  name: string;
  session: string;
  meta: object;
}

/** What this app has told the backend of the user who is signed in. */
export async function reported(name: string): Promise<object[]> {
  const { sessionToken } = require('../src/stores/authStore').authStore;
  const reply = await phone.fetch(`${process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL}/_test/events`);
  return ((await reply.json()) as Event[])
    .filter(event => event.name === name && event.session === sessionToken)
    .map(event => event.meta);
}

/** What the backend holds of a class, as text. */
export async function stored(className: string, session: string): Promise<string> {
  const address = `${process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL}/parse/classes/${className}`;
  const headers = { 'X-Parse-Application-Id': 'fennimar-local', 'X-Parse-Session-Token': session };
  return (await phone.fetch(address, { headers })).text();
}
