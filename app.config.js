const permissionTexts = require('./src/assets/app/permissions.json');

/** `app.json`, with what the system says in each language when it asks for a permission. */
module.exports = ({ config }) => ({
  ...config,
  locales: permissionTexts,
  ios: { ...config.ios, infoPlist: { ...config.ios.infoPlist, ...permissionTexts.en.ios } },
  plugins: [
    ...config.plugins,
    ['expo-localization', { supportedLocales: Object.keys(permissionTexts) }],
  ],
});
