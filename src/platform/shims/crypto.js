// The backend client asks Node's crypto module for ids; phones have their own source of them.
exports.randomUUID = () => require('expo-crypto').randomUUID();
