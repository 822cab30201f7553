import { outsideSdk } from './outsideSdk';
import type { RsaKeys } from './rsaKeys.types';

const missing = async (): Promise<never> => {
  throw new Error('No keychain for key pairs in this build');
};

/** Key pairs whose private half never leaves the phone's keychain. */
export const rsaKeysSdk = outsideSdk<Omit<RsaKeys, 'isAvailable'>>({
  generate: missing,
  decrypt: missing,
  remove: async () => {},
});

export const rsaKeys: RsaKeys = {
  isAvailable: () => rsaKeysSdk.connected,
  generate: () => rsaKeysSdk.current.generate(),
  decrypt: (encrypted, tag) => rsaKeysSdk.current.decrypt(encrypted, tag),
  remove: tag => rsaKeysSdk.current.remove(tag),
};
