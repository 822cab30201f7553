const path = require('path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const reactDomDir = path.dirname(require.resolve('react-dom/package.json'));
const cryptoShim = path.join(__dirname, 'src/platform/shims/crypto.js');

// The browser's record store runs on SQLite compiled to WebAssembly.
config.resolver.assetExts.push('wasm');
// Long lists that are read once, if ever, lie beside the app's code.
config.resolver.assetExts.push('txt');

// In the browser a module runs when something first uses it, not when the app starts: most are for screens that
// nobody sees then. One that has to run at the start is called there, or imported for its effects alone.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, getDependencies) =>
  options.platform === 'web'
    ? { transform: { experimentalImportSupport: true, inlineRequires: true } }
    : getTransformOptions(entries, options, getDependencies);

// Only the record store on the main thread is used, never the library's own workers.
const unusedWorkers = new Set(['sqlite3-worker1.mjs', 'sqlite3-opfs-async-proxy.js']);

config.resolver.resolveRequest = (context, name, platform) => {
  // The app words its own messages: the checking library's fifty languages stay out.
  if (name === '../locales/index.js' && context.originModulePath.includes('/zod/'))
    return { type: 'empty' };
  if (unusedWorkers.has(path.basename(name))) return { type: 'empty' };
  // The public entry also loads the streaming renderer, which phones can't run.
  if (name === 'react-dom/server.browser') {
    const build = context.dev ? 'development' : 'production';
    return {
      type: 'sourceFile',
      filePath: path.join(reactDomDir, `cjs/react-dom-server-legacy.browser.${build}.js`),
    };
  }
  if (name === 'crypto' && platform !== 'web') return { type: 'sourceFile', filePath: cryptoShim };
  return context.resolveRequest(context, name, platform);
};

module.exports = config;
