import { useKeepAwake as useNative } from 'expo-keep-awake';

/** Keeps the screen on while the component is there. */
export const useKeepAwake = (): void =>
  // An app that is just being closed has no screen left to let go of, which is no fault.
  useNative(undefined, { suppressDeactivateWarnings: true });
