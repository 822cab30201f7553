/**
 * The phone's side of each native module that the app calls, as near to the Kotlin and Swift sources as a
 * computer allows: files in a folder, SQLite in files, requests over the real network. Whatever else the app asks for is missing and throws.
 */
const { Buffer } = require('buffer');
const real = name => process.getBuiltinModule(`node:${name}`);
const fs = real('fs');
const path = real('path');
const crypto = real('crypto');
const { fileURLToPath, pathToFileURL } = real('url');
const { DatabaseSync } = real('sqlite');
const { SharedObject, NativeModule, SharedRef } = globalThis.expo;

const OS = process.env.EXPO_OS;
const phone = globalThis.__phone;
const home = (phone.home ??= fs.mkdtempSync(path.join(real('os').tmpdir(), 'phone-')));
const note = (name, ...args) => void phone.calls.push([name, ...args]);
const later = (ms = 3) => new Promise(resolve => setTimeout(resolve, ms));

/** Async functions of native modules answer in a later turn, never in the same. */
const native =
  (name, answer) =>
  async (...args) => {
    note(name, ...args);
    await later();
    const given = phone.answers[name];
    if (given !== undefined) return typeof given === 'function' ? given(...args) : given;
    return typeof answer === 'function' ? answer(...args) : answer;
  };
const makeModule = members => Object.assign(new NativeModule(), members);
const coded = (code, message) => Object.assign(new Error(message), { code });

// ---- expo-file-system -------------------------------------------------------------------------
const folder = name => {
  fs.mkdirSync(path.join(home, name), { recursive: true });
  return `${pathToFileURL(path.join(home, name)).href}/`;
};
class PathOnDisk extends SharedObject {
  constructor(uri) {
    super();
    if (typeof uri !== 'string' || !uri.startsWith('file://'))
      throw coded('ERR_ARGUMENT_CAST', `Not a file URI: ${uri}`);
    this._uri = uri;
  }
  get uri() {
    return this._uri.replace(/\/$/, '');
  }
  get _path() {
    return fileURLToPath(this._uri);
  }
  validatePath() {}
  delete() {
    if (!fs.existsSync(this._path))
      throw coded(
        'ERR_UNABLE_TO_DELETE',
        `Unable to delete file or directory: uri '${this._uri}' does not exist`,
      );
    fs.rmSync(this._path, { recursive: true });
  }
  _target(to, options) {
    const target = to._isDirectory ? path.join(to._path, path.basename(this._path)) : to._path;
    if (!fs.existsSync(path.dirname(target)))
      throw coded('ERR_DESTINATION_DOES_NOT_EXIST', 'The destination path does not exist');
    if (fs.existsSync(target) && !options?.overwrite)
      throw coded('ERR_DESTINATION_ALREADY_EXISTS', 'Destination already exists');
    return target;
  }
  copySync(to, options) {
    fs.cpSync(this._path, this._target(to, options), { recursive: true });
  }
  moveSync(to, options) {
    fs.renameSync(this._path, this._target(to, options));
    this._uri = to._uri;
  }
  async copy(to, options) {
    await later();
    this.copySync(to, options);
  }
  async move(to, options) {
    note('File.move', this._uri);
    await later();
    this.moveSync(to, options);
  }
}
class FileSystemFile extends PathOnDisk {
  get exists() {
    return fs.existsSync(this._path) && fs.statSync(this._path).isFile();
  }
  get size() {
    if (!this.exists && OS === 'ios')
      throw coded(
        'ERR_UNABLE_TO_GET_FILE_ATTRIBUTE',
        'The file couldn’t be opened because there is no such file.',
      );
    return this.exists ? fs.statSync(this._path).size : 0;
  }
  get contentUri() {
    if (OS === 'ios') return '';
    return `content://app.fennimar.FileSystemFileProvider/${path.relative(home, this._path)}`;
  }
  create(options) {
    if (this.exists && !options?.overwrite)
      throw coded('ERR_UNABLE_TO_CREATE', 'it already exists');
    if (options?.intermediates) fs.mkdirSync(path.dirname(this._path), { recursive: true });
    fs.writeFileSync(this._path, '');
  }
  writeSync(content, options) {
    fs.writeFileSync(
      this._path,
      typeof content === 'string' && options?.encoding === 'base64'
        ? Buffer.from(content, 'base64')
        : content,
    );
  }
  async write(content, options) {
    await later();
    this.writeSync(content, options);
  }
  textSync() {
    return fs.readFileSync(this._path, 'utf8');
  }
  async text() {
    await later();
    return this.textSync();
  }
  async base64() {
    await later();
    return fs.readFileSync(this._path, 'base64');
  }
  async digest(algorithm) {
    await later();
    return crypto
      .createHash(algorithm.replace('-', ''))
      .update(fs.readFileSync(this._path))
      .digest('hex');
  }
}
class FileSystemDirectory extends PathOnDisk {
  get _isDirectory() {
    return true;
  }
  get exists() {
    return fs.existsSync(this._path) && fs.statSync(this._path).isDirectory();
  }
  create(options) {
    if (this.exists) {
      if (options?.idempotent) return;
      throw coded('ERR_UNABLE_TO_CREATE', 'it already exists');
    }
    fs.mkdirSync(this._path, { recursive: options?.intermediates ?? false });
  }
  listAsRecords() {
    return fs.readdirSync(this._path, { withFileTypes: true }).map(entry => ({
      isDirectory: entry.isDirectory(),
      uri: pathToFileURL(path.join(this._path, entry.name)).href + (entry.isDirectory() ? '/' : ''),
    }));
  }
}
const online = () => {
  if (!phone.offline) return;
  // What OkHttp and NSURLSession say.
  throw coded(
    'ERR_UNEXPECTED',
    OS === 'ios'
      ? 'The Internet connection appears to be offline.'
      : 'Unable to resolve host "api.example.com": No address associated with hostname',
  );
};
class FileSystemUploadTask extends SharedObject {
  async start(url, file, options) {
    online();
    const reply = await phone.fetch(url, {
      method: options.httpMethod,
      headers: options.headers,
      body: fs.readFileSync(file._path),
    });
    return {
      status: reply.status,
      body: await reply.text(),
      headers: Object.fromEntries(reply.headers),
    };
  }
  cancel() {}
}
class FileSystemDownloadTask extends SharedObject {
  async start(url, to, options) {
    online();
    const reply = await phone.fetch(url, { headers: options?.headers });
    if (!reply.ok)
      throw coded('ERR_UNABLE_TO_DOWNLOAD', `Unable to download a file: HTTP ${reply.status}`);
    fs.mkdirSync(path.dirname(to._path), { recursive: true });
    fs.writeFileSync(to._path, Buffer.from(await reply.arrayBuffer()));
    return to._uri;
  }
  cancel() {}
}
const FileSystem = makeModule({
  documentDirectory: folder('files'),
  cacheDirectory: folder('cache'),
  bundleDirectory: folder('bundle'),
  FileSystemFile,
  FileSystemDirectory,
  FileSystemUploadTask,
  FileSystemDownloadTask,
  FileSystemWatcher: class extends SharedObject {},
});

// ---- expo-sqlite ------------------------------------------------------------------------------
class NativeDatabase extends SharedObject {
  constructor(file) {
    super();
    fs.mkdirSync(path.dirname(file), { recursive: true });
    this.db = new DatabaseSync(file);
    note('sqlite.open', path.basename(file));
  }
  initSync() {}
  execSync(sql) {
    return this._try(() => void this.db.exec(sql));
  }
  prepareSync(statement, sql) {
    this._try(() => {
      statement.prepared = this.db.prepare(sql);
      statement.prepared.setReturnArrays(true);
    });
    return statement;
  }
  isInTransactionSync() {
    return this.db.isTransaction;
  }
  closeSync() {
    this.db.close();
  }
  _try(work) {
    try {
      return work();
    } catch (error) {
      throw coded('ERR_INTERNAL_SQLITE_ERROR', `Error code ${error.errcode}: ${error.message}`);
    }
  }
}
class NativeStatement extends SharedObject {
  runSync(database, values) {
    return database._try(() => {
      const list = Object.values(values);
      for (const value of list)
        if (!['string', 'number'].includes(typeof value) && value !== null)
          throw new Error(`Unsupported parameter: ${typeof value}`);
      this.rows = this.prepared.columns().length
        ? this.prepared.all(...list)
        : (this.prepared.run(...list), []);
      this.at = 1;
      return { lastInsertRowId: 0, changes: 0, firstRowValues: this.rows[0] ?? null };
    });
  }
  // The first row has gone out with runSync, so what comes here are the others.
  getAllSync() {
    const rest = this.rows.slice(this.at);
    this.at = this.rows.length;
    return rest;
  }
  stepSync() {
    return this.rows[this.at++] ?? null;
  }
  resetSync() {
    this.at = 0;
  }
  getColumnNamesSync() {
    return this.prepared.columns().map(column => column.name);
  }
  finalizeSync() {
    this.prepared = undefined;
  }
}
for (const { prototype } of [NativeDatabase, NativeStatement]) {
  for (const name of Object.getOwnPropertyNames(prototype).filter(each => each.endsWith('Sync'))) {
    prototype[name.replace('Sync', 'Async')] = async function inALaterTurn(...args) {
      await later();
      return this[name](...args);
    };
  }
}
const ExpoSQLite = makeModule({
  async ensureDatabasePathExistsAsync() {},
  defaultDatabaseDirectory: path.join(home, 'files', 'SQLite'),
  bundledExtensions: {},
  NativeDatabase,
  NativeStatement,
  NativeSession: class extends SharedObject {},
  ensureDatabasePathExistsSync() {},
});

// ---- expo/fetch, which the app's global fetch is -----------------------------------------------
class NativeResponse extends SharedObject {
  get status() {
    return this.reply?.status ?? -1;
  }
  get statusText() {
    return this.reply?.statusText ?? '';
  }
  get url() {
    return this.reply?.url ?? '';
  }
  get redirected() {
    return this.reply?.redirected ?? false;
  }
  get _rawHeaders() {
    return [...(this.reply?.headers ?? [])];
  }
  get bodyUsed() {
    return this.reply?.bodyUsed ?? false;
  }
  async startStreaming() {
    return new Uint8Array(await this.reply.arrayBuffer());
  }
  async text() {
    return this.reply.text();
  }
  async arrayBuffer() {
    return this.reply.arrayBuffer();
  }
}
class NativeRequest extends SharedObject {
  constructor(response) {
    super();
    this.response = response;
    this.abort = new AbortController();
  }
  async start(url, { method, headers }, body) {
    await later();
    online();
    try {
      this.response.reply = await phone.fetch(url, {
        method,
        headers,
        body: body ?? undefined,
        signal: this.abort.signal,
      });
    } catch {
      throw coded('ERR_UNEXPECTED', `Failed to connect to ${new URL(url).host}`);
    }
  }
  cancel() {
    this.abort.abort();
  }
}

// RCTFatal: without this text the real module ends the app.
const { expo: appConfig } = require('../app.json');
const mayAskForTracking =
  appConfig.ios.infoPlist.NSUserTrackingUsageDescription ||
  appConfig.plugins.flat().includes('expo-tracking-transparency');

// ---- the smaller ones -------------------------------------------------------------------------
const granted = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };
/** The picker's copies, which the system keeps for the app until the phone is full. */
phone.pickedCopies = () =>
  fs.readdirSync(path.join(home, 'cache')).filter(name => name.startsWith('picked'));
const picture = (kind = 'picked') => {
  const file = path.join(home, 'cache', `${kind}-${crypto.randomUUID()}.jpg`);
  fs.writeFileSync(file, Buffer.alloc(2000, 7));
  return { uri: pathToFileURL(file).href, width: 1600, height: 1200, type: 'image' };
};
class ImageRef extends SharedRef {
  width = 1600;
  height = 1200;
  async saveAsync(options) {
    await later();
    const saved = picture('resized');
    return options?.base64
      ? { ...saved, base64: fs.readFileSync(fileURLToPath(saved.uri), 'base64') }
      : saved;
  }
}
class Manipulation extends SharedObject {
  constructor(bounds) {
    super();
    this.bounds = bounds;
  }
  resize(size) {
    note('resize', size);
    return this;
  }
  async renderAsync() {
    await later();
    // The cameras of some phones make pictures of 800 MB.
    if (!this.bounds?.maxWidth || !this.bounds.maxHeight) throw coded('ERR_OUT_OF_MEMORY', 'OOM');
    return new ImageRef();
  }
}
const validKey = key => {
  if (!/^[\w.-]+$/.test(key)) throw new Error('key');
  return key;
};

module.exports = {
  phone,
  modules: {
    FileSystem,
    ExpoSQLite,
    ExpoFetchModule: makeModule({ NativeRequest, NativeResponse }),
    ExpoCrypto: makeModule({
      randomUUID: () => crypto.randomUUID(),
      getRandomValues: array => crypto.getRandomValues(array),
    }),
    ExpoCryptoAES: makeModule({
      EncryptionKey: class extends SharedObject {},
      SealedData: class extends SharedObject {},
    }),
    ExpoSecureStore: makeModule({
      AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY: 1,
      getValueWithKeyAsync: native(
        'SecureStore.get',
        key => phone.secrets.get(validKey(key)) ?? null,
      ),
      setValueWithKeyAsync: native(
        'SecureStore.set',
        (value, key) => void phone.secrets.set(validKey(key), value),
      ),
      deleteValueWithKeyAsync: native(
        'SecureStore.delete',
        key => void phone.secrets.delete(validKey(key)),
      ),
    }),
    ExpoApplication: makeModule({
      applicationId: 'app.fennimar',
      applicationName: 'Fennimar',
      nativeApplicationVersion: require('../app.json').expo.version,
      nativeBuildVersion: '1',
    }),
    ExpoDevice: makeModule({
      isDevice: true,
      brand: OS === 'ios' ? 'Apple' : 'google',
      manufacturer: OS === 'ios' ? 'Apple' : 'Google',
      modelName: 'Phone',
      deviceType: 1,
      osName: OS,
      osVersion: '16',
    }),
    ExpoLocalization: makeModule({
      getLocales: () => [
        {
          languageTag: phone.locale ?? 'en-US',
          languageCode: 'en',
          regionCode: 'US',
          textDirection: 'ltr',
        },
      ],
      getCalendars: () => [{ calendar: 'gregory', timeZone: 'America/New_York' }],
    }),
    ExpoNetwork: makeModule({
      getNetworkStateAsync: native('Network.state', () => ({
        isConnected: !phone.offline,
        isInternetReachable: !phone.offline,
        type: 'WIFI',
      })),
    }),
    ExpoPrint: makeModule({
      Orientation: { portrait: 'portrait', landscape: 'landscape' },
      print: native('Print.print', ({ uri }) => {
        if (!fs.existsSync(fileURLToPath(uri)))
          throw coded('ERR_INVALID_URL', `Nothing to print at ${uri}`);
      }),
    }),
    ExpoSMS: makeModule({
      isAvailableAsync: native('SMS.isAvailable', true),
      sendSMSAsync: native('SMS.send', { result: 'unknown' }),
    }),
    // Has each contact that is picked, but isn't shared with the app otherwise.
    ExpoContacts: makeModule({
      presentContactPickerAsync: native('Contacts.pick', {
        id: 'c1',
        firstName: 'Ana',
        lastName: 'Reis',
        emails: [{ email: 'ana@example.com' }],
        phoneNumbers: [{ number: '212 555 0147' }],
        addresses: [
          OS === 'ios'
            ? { street: '12 Orchard Lane', city: 'Albany', region: 'NY', postalCode: '12207' }
            : { formattedAddress: '12 Orchard Lane\nAlbany, NY 12207' },
        ],
      }),
      requestPermissionsAsync: native('Contacts.ask', granted),
    }),
    ExpoClipboard: makeModule({ setStringAsync: native('Clipboard.set', true) }),
    ExpoKeepAwake: makeModule({
      activate: native('KeepAwake.on', true),
      deactivate: native('KeepAwake.off', true),
    }),
    ExpoScreenOrientation: makeModule({
      lockAsync: native('Orientation.lock'),
      getOrientationAsync: native('Orientation.get', 1),
    }),
    ExpoTrackingTransparency: makeModule({
      getAdvertisingIdAsync: native('Tracking.id', '00000000-0000-0000-0000-000000000000'),
      ...(OS === 'ios' && {
        requestPermissionsAsync: native('Tracking.ask', () => {
          if (!mayAskForTracking)
            phone.crashes.push("This app is missing 'NSUserTrackingUsageDescription'");
          return { ...granted, status: 'denied', granted: false };
        }),
      }),
    }),
    ExponentImagePicker: makeModule({
      getCameraPermissionsAsync: native('Camera.permission', granted),
      requestCameraPermissionsAsync: native('Camera.ask', granted),
      launchCameraAsync: native('Camera.launch', () => ({ canceled: false, assets: [picture()] })),
      launchImageLibraryAsync: native('Library.launch', () => ({
        canceled: false,
        assets: [picture()],
      })),
    }),
    ExpoImageManipulator: makeModule({
      manipulate: (_uri, bounds) => new Manipulation(bounds),
      Context: Manipulation,
      Image: ImageRef,
    }),
    ExpoWebBrowser: makeModule({
      openBrowserAsync: native('Browser.open', () => ({
        type: OS === 'ios' ? 'cancel' : 'opened',
      })),
      dismissBrowser: native('Browser.dismiss'),
      ...(OS === 'android' && {
        getCustomTabsSupportingBrowsersAsync: native('Browser.list', {
          browserPackages: ['com.android.chrome'],
          defaultBrowserPackage: 'com.android.chrome',
          servicePackages: [],
        }),
      }),
    }),
    ...(OS === 'android' && {
      ExpoIntentLauncher: makeModule({ startActivity: native('Intent.start', { resultCode: 0 }) }),
    }),
    ExpoNotificationsEmitter: makeModule({
      getLastNotificationResponse: () => phone.tapped ?? null,
      clearLastNotificationResponse() {},
    }),
    ExpoNotificationsHandlerModule: makeModule({
      handleNotificationAsync: native('Notifications.behave'),
    }),
    ExpoNotificationChannelManager: makeModule({
      setNotificationChannelAsync: native('Notifications.channel', null),
    }),
    ExpoNotificationScheduler: makeModule({
      scheduleNotificationAsync: native('Notifications.schedule', 'id'),
      cancelAllScheduledNotificationsAsync: native('Notifications.cancelAll'),
    }),
    ExpoNotificationPresenter: makeModule({
      dismissAllNotificationsAsync: native('Notifications.dismissAll'),
    }),
    ExpoPushTokenManager: makeModule({
      async getDevicePushTokenAsync() {
        await later();
        this.emit('onDevicePushToken', { devicePushToken: 'push-token' });
        return 'push-token';
      },
    }),
    ExpoBadgeModule: makeModule({
      setBadgeCountAsync: native('Badge.set', true),
      getBadgeCountAsync: native('Badge.get', 0),
    }),
    ExpoNotificationPermissionsModule: makeModule({
      getPermissionsAsync: native('Notifications.permission', granted),
      requestPermissionsAsync: native('Notifications.ask', granted),
    }),
    NotificationsServerRegistrationModule: makeModule({
      getInstallationIdAsync: native('Notifications.installation', 'id'),
      getRegistrationInfoAsync: native('Notifications.registration', null),
      setRegistrationInfoAsync: native('Notifications.register'),
    }),
    ExpoStoreReview: makeModule({
      isAvailableAsync: native('StoreReview.isAvailable', true),
      requestReview: native('StoreReview.ask'),
    }),
    ExpoTaskManager: makeModule({
      __expo_module_name__: 'ExpoTaskManager',
      EVENT_NAME: 'TaskManager.executeTask',
      isAvailableAsync: native('Tasks.isAvailable', true),
      notifyTaskFinishedAsync: native('Tasks.finished'),
      getRegisteredTasksAsync: native('Tasks.all', []),
    }),
    ExpoBackgroundNotificationTasksModule: makeModule({
      registerTaskAsync: native('Notifications.registerTask', null),
    }),
    ExpoAsset: makeModule({ downloadAsync: native('Asset.download', url => url) }),
    ExpoFontLoader: makeModule({ getLoadedFonts: () => [], loadAsync: native('Font.load') }),
    ExponentConstants: makeModule({
      executionEnvironment: 'bare',
      expoConfig: null,
      manifest: null,
      statusBarHeight: 40,
      systemFonts: [],
    }),
  },
};
