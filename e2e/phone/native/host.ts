import type { Definition } from '../definitions/definitions';
import type { Frame, View } from './views';

export type Os = 'android' | 'ios';

export interface Size {
  width: number;
  height: number;
}

export interface Insets {
  top: number;
  bottom: number;
}

/** What stays on the phone when the app ends. */
export interface Storage {
  plain: { [key: string]: string };
  secure: { [key: string]: string };
}

export interface Answer {
  status: number;
  headers: [string, string][];
  url: string;
  text: string;
}

/** What the phone's native side gets from the test that started it. */
export interface Host {
  os: Os;
  screen: Size;
  /** What the phone's own bars cover. */
  insets: Insets;
  fontScale: number;
  /** The settings of `app.config.ts`, as a build carries them. */
  manifest: string;
  reactNativeVersion: object;
  definitions: { [module: string]: Definition };
  storage: Storage;
  /** The link that starts the app. */
  link?: string;
  /** The fields of the push whose tap starts the app. */
  push?: object;
  place: (views: View[]) => [View, Frame][];
  fetch: (url: string, init: RequestInit, body?: Uint8Array) => Promise<Answer>;
  socket: {
    open: (
      id: number,
      url: string,
      headers: { [name: string]: string } | undefined,
      report: (event: string, details: object) => void,
    ) => void;
    send: (id: number, text: string) => void;
    close: (id: number) => void;
  };
  /** Fails the test. */
  fault: (text: string) => void;
  /** Notes a native call of the app that is not faked: a failed test lists them. */
  unfaked: (call: string) => void;
}

declare global {
  /** Stands in the phone's engine before the native side runs. */
  const host: Host;
}
