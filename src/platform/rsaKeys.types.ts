export interface RsaKeyPair {
  /** Names the private key in the device's keychain. */
  tag: string;
  /** In PEM form. */
  publicKey: string;
}

export interface RsaKeys {
  isAvailable(): boolean;
  generate(): Promise<RsaKeyPair>;
  /** Both texts: the cipher in base64, the answer as it was written. */
  decrypt(encrypted: string, tag: string): Promise<string>;
  remove(tag: string): Promise<void>;
}
