import { byPhone } from './phoneError';

const write = async (key: string, value: string) => window.localStorage.setItem(key, value);

/** Browsers have no secure store. */
export const secureStore = {
  get: async (key: string) => window.localStorage.getItem(key),
  set: (key: string, value: string) => byPhone(write(key, value)),
  remove: async (key: string) => window.localStorage.removeItem(key),
};
