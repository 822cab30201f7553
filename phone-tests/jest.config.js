const path = require('node:path');

const untouched =
  /node_modules\/(?!((jest-)?react-native|@react-native|expo|@expo|@react-navigation|@formatjs|react-intl|intl-messageformat|parse|mobx|uuid|big.js|date-fns|@tanstack|currency-symbol-map|libphonenumber-js|qrcode-generator|zod|react-hook-form|spark-md5|.*expo.*))/;

const onPhone = os => {
  const preset = { ...require(`jest-expo/${os}/jest-preset`) };
  // These two belong to a whole configuration, not to one of its projects.
  delete preset.watchPlugins;
  delete preset.passWithNoTests;
  const plugin = require.resolve('./importsAsRequires');
  const withPlugin = use =>
    Array.isArray(use) && /babel-jest/.test(use[0])
      ? [use[0], { ...use[1], plugins: [...(use[1].plugins ?? []), plugin] }]
      : use;
  return {
    ...preset,
    rootDir: path.dirname(__dirname),
    globalSetup: '<rootDir>/phone-tests/startBackend.mjs',
    globalTeardown: '<rootDir>/phone-tests/stopBackend.mjs',
    moduleNameMapper: {
      ...preset.moduleNameMapper,
      // As metro.config.js has it.
      '^react-dom/server\\.browser$':
        '<rootDir>/node_modules/react-dom/cjs/react-dom-server-legacy.browser.development.js',
      '^crypto$': '<rootDir>/src/platform/shims/crypto.js',
    },
    testMatch: ['<rootDir>/phone-tests/**/*.test.tsx'],
    testEnvironment: '<rootDir>/phone-tests/environment.js',
    setupFiles: [
      ...preset.setupFiles,
      '<rootDir>/phone-tests/setup.js',
      'react-native-gesture-handler/jestSetup.js',
    ],
    transform: {
      ...Object.fromEntries(
        Object.entries(preset.transform).map(([files, use]) => [files, withPlugin(use)]),
      ),
      '\\.txt$': '<rootDir>/phone-tests/textFiles.js',
    },
    transformIgnorePatterns: [untouched.source],
    modulePathIgnorePatterns: ['<rootDir>/(android|ios|dist-web|local-backend)/'],
  };
};
module.exports = {
  forceExit: true,
  maxWorkers: 2,
  projects: [onPhone('android'), onPhone('ios')],
  // A busy machine takes minutes to load the app alone. What hangs ends with its own step.
  testTimeout: 1_800_000,
};
