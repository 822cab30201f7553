import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';
import { isSecretKey } from '../config/keys';
import type { KeyValueStore } from './keyValueStore.types';
import { keepSecretsApart } from './secretKeeping';

const plainStore: KeyValueStore = {
  getItem: key => AsyncStorage.getItem(key),
  setItem: (key, value) => AsyncStorage.setItem(key, value),
  removeItem: key => AsyncStorage.removeItem(key),
  getAllKeys: async () => [...(await AsyncStorage.getAllKeys())],
  multiGet: async keys => [...(await AsyncStorage.multiGet([...keys]))],
  multiRemove: keys => AsyncStorage.multiRemove([...keys]),
};

// The secure store takes only letters, digits, ".", "-" and "_" in its keys.
const secureName = (key: string) => key.replace(/[^\w.-]/g, '_');

// Background syncs run while the phone is locked, so the token must be readable then.
const options = {
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
};

export const keyValueStore = keepSecretsApart(
  plainStore,
  {
    get: key => SecureStore.getItemAsync(secureName(key), options),
    set: (key, value) => SecureStore.setItemAsync(secureName(key), value, options),
    remove: key => SecureStore.deleteItemAsync(secureName(key), options),
  },
  isSecretKey,
);
