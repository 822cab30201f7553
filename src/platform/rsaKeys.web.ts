import type { RsaKeys } from './rsaKeys.types';
import { uuid } from './uuid';

const algorithm = { name: 'RSA-OAEP', hash: 'SHA-256' };

// Not extractable, and gone with the page: a pair serves one exchange only.
const privateKeys = new Map<string, CryptoKey>();

const toBase64 = (bytes: ArrayBuffer) => btoa(String.fromCharCode(...new Uint8Array(bytes)));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), char => char.charCodeAt(0));

function toPem(key: ArrayBuffer): string {
  const lines = toBase64(key).match(/.{1,64}/g) ?? [];
  return ['-----BEGIN PUBLIC KEY-----', ...lines, '-----END PUBLIC KEY-----'].join('\n');
}

export const rsaKeys: RsaKeys = {
  // Browsers offer it only on https and localhost.
  isAvailable: () => crypto.subtle !== undefined,
  async generate() {
    const pair = await crypto.subtle.generateKey(
      { ...algorithm, modulusLength: 2048, publicExponent: new Uint8Array([1, 0, 1]) },
      false,
      ['encrypt', 'decrypt'],
    );
    const tag = uuid();
    privateKeys.set(tag, pair.privateKey);
    return { tag, publicKey: toPem(await crypto.subtle.exportKey('spki', pair.publicKey)) };
  },
  async decrypt(encrypted, tag) {
    const key = privateKeys.get(tag);
    if (!key) throw new Error('No private key with this tag');
    const plain = await crypto.subtle.decrypt(algorithm, key, fromBase64(encrypted));
    return new TextDecoder().decode(plain);
  },
  async remove(tag) {
    privateKeys.delete(tag);
  },
};
