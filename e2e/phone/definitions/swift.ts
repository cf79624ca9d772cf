import { block, quoted, split, typeOf } from './brackets';
import type { Language } from './definitions';

/** `AsyncFunction("setStringAsync") { (content: String?, options: SetStringOptions) -> Bool in …` */
export const swift: Language = {
  folders: ['ios', 'apple'],
  ending: '.swift',
  entry:
    /\b(AsyncFunction|Function|StaticFunction|StaticAsyncFunction|Property|Constant|Events|Prop|Class|View)\s*\(/,
  beforeBody: /^\s*\{/,
  classOf: (_, head) => /(\w+)\.self/.exec(head)?.[1],
  eventsOf(head, file) {
    const constants = (head.match(/\b[a-zA-Z]\w+\b/g) ?? []).flatMap((word) => {
      const value = new RegExp(`let ${word}\\b[^=\\n]*=\\s*("[^"]+"|\\[[^\\]]*\\])`).exec(
        file,
      )?.[1];
      return quoted(value ?? '');
    });
    return [...quoted(head), ...constants];
  },
  parametersOf(body) {
    const start = /^\s*(?:@\w+\s+)?(?:\[[^\]]*\]\s*)?\(/.exec(body)?.[0];
    // `{ view in`: Swift finds the types by itself.
    if (!start) return /^\s*(?:\[[^\]]*\]\s*)?\w+(\s*,\s*\w+)*\s+in\b/.test(body) ? null : [];
    const list = block(body, start.length - 1);
    const rest = body.slice(start.length + list.length + 1);
    return /^\s*(?:async\b|throws\b|->|in\b)/.test(rest) ? split(list).map(typeOf) : [];
  },
  nameOf: (_, file) => /class (\w+?)(?:Module)?\s*:/.exec(file)?.[1],
};
