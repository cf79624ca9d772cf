import * as SecureStore from 'expo-secure-store';

import { byPhone } from './phoneError';

const LONGEST_READ_MS = 3000;

function read(key: string): Promise<string | null> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(new Error('The key store does not answer.'));
    const timer = setTimeout(giveUp, LONGEST_READ_MS);
    void SecureStore.getItemAsync(key)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}

/** The key store is slow, every request needs the token, and only this app writes it. */
const known = new Map<string, Promise<string | null>>();

export const secureStore = {
  get(key: string): Promise<string | null> {
    const value = known.get(key) ?? byPhone(read(key).catch(() => read(key)));
    known.set(key, value);
    value.catch(() => known.delete(key));
    return value;
  },
  set(key: string, value: string): Promise<void> {
    known.set(key, Promise.resolve(value));
    return byPhone(SecureStore.setItemAsync(key, value));
  },
  remove(key: string): Promise<void> {
    known.set(key, Promise.resolve(null));
    return byPhone(SecureStore.deleteItemAsync(key));
  },
};
