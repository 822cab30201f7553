// Parse Server always loads a push adapter. The real one brings in 150 packages for messages that a
// local backend never sends.
module.exports = class SilentPushAdapter {
  getValidPushTypes() {
    return [];
  }
  send() {
    return Promise.resolve([]);
  }
};
