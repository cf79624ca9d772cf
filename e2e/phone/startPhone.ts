import assert from 'node:assert/strict';
import { createRequire } from 'node:module';
import type { TestContext } from 'node:test';

import { getConfig } from 'expo/config';

import { DEMO_PASSWORD } from '../../service/auth/passwords';
import { address } from '../service';
import { readDefinitions } from './definitions/definitions';
import { startEngine } from './engine';
import { loadLayout } from './layout/place';
import type { Os, Storage } from './native/host';
import type { Words } from './native/member';
import { openNetwork, type Answers } from './network';

export interface Options {
  os: Os;
  screen?: { width: number; height: number };
  fontScale?: number;
  /** What an earlier start has left on the phone: see `end`. */
  storage?: Storage;
  answers?: Answers;
  link?: string;
  /** The fields of the push whose tap starts the app. */
  push?: object;
}

export type RunningPhone = Awaited<ReturnType<typeof startPhone>>;

/** Milliseconds. Long, since machines may be busy; only a failing test waits for all of it. */
const PATIENCE = 60_000;
/** A page has settled when so many looks at it, 20 ms apart, find no change. */
const LOOKS = 8;

/** Native calls that want an answer. Others only tell the phone something. */
const ASKS = /\.(get|has|is|can|request|launch)[A-Z]/;

const INSETS = {
  android: { top: 32, bottom: 24 },
  ios: { top: 47, bottom: 34 },
};
const GREETED: Storage = { plain: { tezi_first_login_done: '1' }, secure: {} };

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

function manifest(): string {
  const { exp } = getConfig('.', {
    isPublicConfig: true,
    skipSDKVersionRequirement: true,
  });
  return JSON.stringify({ ...exp, extra: { ...exp.extra, apiBase: address } });
}

function versionOfReactNative(): object {
  const { version } = createRequire(`${process.cwd()}/`)('react-native/package.json');
  const [major, minor, patch] = version.split('.').map(Number);
  return { major, minor, patch };
}

/**
 * Starts the app's Android or iOS build on a phone whose native side is faked. An uncaught error, a
 * complaint of React or a refused native call fails the test.
 */
export async function startPhone(t: TestContext, options: Options) {
  const { os, answers = {}, screen = { width: 390, height: 844 }, fontScale = 1 } = options;
  const faults: string[] = [];
  const unfaked = new Set<string>();
  const network = openNetwork(answers);
  const storage = structuredClone(options.storage ?? GREETED);
  let place = await loadLayout({ screen, fontScale });
  let hasDrawn = true;

  const { phone, stop } = startEngine({
    os,
    screen,
    fontScale,
    storage,
    link: options.link,
    push: options.push,
    insets: INSETS[os],
    manifest: manifest(),
    reactNativeVersion: versionOfReactNative(),
    definitions: readDefinitions(os),
    place: (views) => {
      hasDrawn = true;
      return place(views);
    },
    fetch: network.fetch,
    socket: network.socket,
    fault: (text) => void faults.push(text),
    unfaked: (call) => ASKS.test(call) && unfaked.add(call),
  });
  const end = () => {
    stop();
    network.setOnline(false);
  };
  t.after(() => {
    end();
    assert.deepEqual(faults, []);
  });

  async function until<Answer>(question: () => Answer | Promise<Answer>, what: Words) {
    for (const start = Date.now(); Date.now() - start < PATIENCE; await pause(20)) {
      const answer = await question();
      if (answer) return answer;
    }
    const page = `On the page: ${phone.texts().join(' · ')}`;
    const calls = `Called, but not faked: ${[...unfaked].join(', ')}`;
    throw new Error([`Never came: ${what}`, page, calls, ...faults].join('\n'));
  }

  /** Waits until the page has loaded, and nothing moves any more. */
  async function settle() {
    let looks = 0;
    await until(() => {
      looks = hasDrawn || !network.isQuiet() ? 0 : looks + 1;
      hasDrawn = false;
      return looks === LOOKS;
    }, 'rest');
  }

  return {
    ...phone,
    answers,
    faults,
    settle,
    until,
    shows: (words: Words) => until(() => phone.find(words).length > 0, words),
    press: async (words: Words) => {
      await settle();
      await until(() => phone.press(words), words);
      await settle();
    },
    write: (words: Words, text: string) => until(() => phone.write(words, text), words),
    open: async (route: string, params?: object) => {
      phone.navigator()!.navigate(route, params);
      await settle();
    },
    route: () => phone.navigator()?.getCurrentRoute()?.name,
    setOnline: (isOnline: boolean) => {
      network.setOnline(isOnline);
      phone.setOnline(isOnline);
    },
    setTextSize: async (size: number) => {
      place = await loadLayout({ screen, fontScale: size });
      phone.setTextSize(size);
      await settle();
    },
    /** The system ends the app. Gives what stays on the phone, for the next start. */
    end: () => {
      end();
      return storage;
    },
  };
}

/** A phone on which a member of the demo has signed in by touch; `who`: the last two digits of the number. */
export async function startSignedIn(t: TestContext, who: string, options: Options) {
  const phone = await startPhone(t, options);
  await phone.press('Passer');
  await phone.write('034 12 345 67', `034 00 000 ${who}`);
  await phone.write('••••••••', DEMO_PASSWORD);
  await phone.press('Se connecter');
  await phone.until(() => phone.route() === 'Home', 'Home');
  await phone.settle();
  return phone;
}
