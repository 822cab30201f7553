const { existsSync } = require('node:fs');
const path = require('node:path');
const permissionTexts = require('./src/assets/app/permissions.json');

/** Stores take a build only with a higher number than the last one's, so it counts the minutes since 1970. */
const buildNumber = Math.floor(Date.now() / 60_000);

/** Firebase's description of the app, which belongs to whoever publishes it. */
const firebaseFile = './google-services.json';
const hasFirebase = existsSync(path.join(__dirname, firebaseFile));

/** `app.json`, with what differs from build to build, and the system's questions for permissions in each language. */
module.exports = ({ config }) => ({
  ...config,
  locales: permissionTexts,
  ios: {
    ...config.ios,
    buildNumber: `${buildNumber}`,
    infoPlist: { ...config.ios.infoPlist, ...permissionTexts.en.ios },
  },
  android: {
    ...config.android,
    versionCode: buildNumber,
    ...(hasFirebase && { googleServicesFile: firebaseFile }),
  },
  plugins: [
    ...config.plugins,
    [
      'expo-localization',
      // None of the languages runs from right to left: on an Arabic phone, screens in English would be mirrored.
      { supportedLocales: Object.keys(permissionTexts), supportsRTL: false },
    ],
  ],
});
