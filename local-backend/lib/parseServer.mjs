import { readdir } from 'node:fs/promises';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { isDeepStrictEqual } from 'node:util';
import { definitions, ownedClasses } from '../schema.mjs';

// Read while Parse Server loads; without it a folder "logs" appears.
process.env.PARSE_SERVER_LOGS_FOLDER = 'null';
const { ParseServer } = await import('parse-server');

const packageDir = path.dirname(import.meta.dirname);

/** The default exports of all modules of a folder, in the order of their names. */
export async function loadAreas(folder) {
  const dir = path.join(packageDir, folder);
  const names = (await readdir(dir)).filter(name => name.endsWith('.mjs')).sort();
  return Promise.all(
    names.map(async name => (await import(pathToFileURL(path.join(dir, name)).href)).default),
  );
}

/** Files go through the signed uploads of routes/files.mjs, never through the object store. */
const refuseFile = () => Promise.reject(new Error('The object store keeps no files'));
const noFiles = {
  createFile: refuseFile,
  deleteFile: refuseFile,
  getFileData: refuseFile,
  getFileLocation: () => '',
};

/**
 * What a save changes. Where one key of a setting was sent, Parse Server gives its hooks the whole setting, and would write
 * all of it: also over what a client signs at that moment.
 */
function changesOf(object, original) {
  const changes = object._getSaveJSON();
  const { setting } = changes;
  const known = original?.toJSON().setting;
  if (!setting || setting.__op || !known) return changes;
  delete changes.setting;
  for (const key of Object.keys({ ...known, ...setting })) {
    if (isDeepStrictEqual(setting[key], known[key])) continue;
    changes[`setting.${key}`] = setting[key] === undefined ? { __op: 'Delete' } : setting[key];
  }
  return changes;
}

/** An object belongs to whoever made it, and no request can give it away or take it over. */
function keepOwnership(Parse) {
  for (const className of ownedClasses) {
    Parse.Cloud.beforeSave(className, async ({ object, original, user, master }) => {
      if (!master) {
        object.setACL(original ? original.getACL() : new Parse.ACL(user));
        object.set('account', original ? original.get('account') : user.get('account'));
      }
      return { object: changesOf(object, original) };
    });
  }
  const ownSettings = ['countryCode', 'onboardingCompleted'];
  Parse.Cloud.beforeSave(Parse.User, ({ object, original, master }) => {
    if (master || !original) return;
    const foreign = object.dirtyKeys().find(key => !ownSettings.includes(key));
    if (foreign) {
      throw new Parse.Error(Parse.Error.OPERATION_FORBIDDEN, `"${foreign}" can't be changed here`);
    }
  });
}

export async function startParseServer({ databaseURI, port, appId, masterKey, context }) {
  const cloudAreas = await loadAreas('cloud');
  const server = new ParseServer({
    databaseURI,
    appId,
    masterKey,
    masterKeyIps: ['127.0.0.1', '::1'],
    serverURL: `http://127.0.0.1:${port}/parse`,
    directAccess: true,
    verifyServerUrl: false,
    allowClientClassCreation: false,
    enforcePrivateUsers: true,
    // Passwords are tried at the API only, which slows down whoever guesses.
    routeAllowList: ['(classes|functions|sessions|users)(/.*)?', 'batch', 'logout'],
    logLevel: 'error',
    logsFolder: null,
    silent: !process.env.FENNIMAR_BACKEND_LOG,
    filesAdapter: noFiles,
    schema: { definitions, lockSchemas: true, strict: true },
    // Each of these is the coming default; unset, each prints a warning at every start.
    fileUpload: {
      allowedFileUrlDomains: [],
      enableForPublic: false,
      enableForAnonymousUser: false,
      enableForAuthenticatedUser: false,
    },
    pages: { encodePageParamHeaders: true },
    readOnlyMasterKeyIps: ['127.0.0.1', '::1'],
    requestComplexity: {
      includeDepth: 10,
      includeCount: 100,
      subqueryDepth: 10,
      queryDepth: 10,
      graphQLDepth: 20,
      graphQLFields: 200,
      batchRequestLimit: 100,
    },
    enableProductPurchaseLegacyApi: false,
    allowExpiredAuthDataToken: false,
    protectedFieldsOwnerExempt: false,
    protectedFieldsTriggerExempt: true,
    protectedFieldsSaveResponseExempt: false,
    installation: { duplicateDeviceTokenActionEnforceAuth: true },
    allowAggregationForReadOnlyMasterKey: false,
    cloud: Parse => {
      context.Parse = Parse;
      keepOwnership(Parse);
      for (const defineFunctions of cloudAreas) defineFunctions(Parse, context);
    },
  });
  await server.start();
  const adapter = server.config.databaseController.adapter;

  return {
    app: server.app,
    /** Empties every table but the one that describes them. */
    async clear() {
      const tables = await adapter._client.any(
        `SELECT tablename FROM pg_tables WHERE schemaname = 'public' AND tablename <> '_SCHEMA'`,
      );
      const names = tables.map(({ tablename }) => `"${tablename}"`).join(', ');
      if (names) await adapter._client.none(`TRUNCATE ${names}`);
      await server.config.cacheController.clear();
    },
    stop: () => adapter.handleShutdown(),
  };
}
