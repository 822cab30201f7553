const { pathToFileURL } = require('node:url');

/** A file that travels beside the app's code, where it lies on this computer. */
module.exports = {
  process: (_, file) => ({
    code: `module.exports = ${JSON.stringify(pathToFileURL(file).href)};`,
  }),
};
