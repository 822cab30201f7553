// Fetches the record store's engine while the browser still works through the app's own code. Any sooner, the two
// would share a slow line, and the code, with which all begins, would come later.

// Teaches the page to fetch further parts of the app; usually that comes with React Native, much later.
require('expo/build/async-require');

const href: string = require('@sqlite.org/sqlite-wasm/sqlite3.wasm');
const link = { rel: 'preload', as: 'fetch', crossOrigin: '', href };
document.head.append(Object.assign(document.createElement('link'), link));

// Whoever opens the records tries again, and tells of a failure.
import('@sqlite.org/sqlite-wasm').catch(() => undefined);

export {};
