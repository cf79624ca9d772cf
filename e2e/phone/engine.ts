// The phone's JavaScript engine: a world of its own, with nothing in it but the language.
import { readdirSync, readFileSync } from 'node:fs';
import { Script, createContext } from 'node:vm';
import { buildSync } from 'esbuild';

import type { Host, Os } from './native/host';
import type { Phone } from './native/main';

const nativeSide = buildSync({
  entryPoints: ['e2e/phone/native/main.ts'],
  bundle: true,
  write: false,
  target: 'node20',
});

/** The app as `npm test` has built it for phones. */
function readBundle(os: Os): Script {
  const folder = `dist/${os}/_expo/static/js/${os}`;
  const [file] = readdirSync(folder);
  return new Script(readFileSync(`${folder}/${file}`, 'utf8'), {
    filename: file,
  });
}
const bundles: { [os in Os]?: Script } = {};

export function startEngine(host: Host) {
  const timers = new Set<NodeJS.Timeout>();
  let isOver = false;
  const timer =
    (start: typeof setTimeout | typeof setInterval) =>
    (work: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) => {
      if (isOver) return 0;
      const act = () => {
        if (start === setTimeout) timers.delete(id);
        try {
          work(...args);
        } catch (error) {
          host.fault(`uncaught: ${(error as Error).stack}`);
        }
      };
      const id: NodeJS.Timeout = start(act, ms);
      timers.add(id);
      return +id;
    };
  const clear = (id: number) => clearTimeout(id);
  const engine = createContext({
    host,
    setTimeout: timer(setTimeout),
    setInterval: timer(setInterval),
    clearTimeout: clear,
    clearInterval: clear,
    TextEncoder,
  }) as { phone: Phone };
  new Script(nativeSide.outputFiles[0]!.text).runInContext(engine);
  (bundles[host.os] ??= readBundle(host.os)).runInContext(engine);
  engine.phone.start();
  return {
    phone: engine.phone,
    stop: () => {
      isOver = true;
      timers.forEach(clearTimeout);
    },
  };
}
