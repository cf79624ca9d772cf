import { quoted, split, typeOf } from './brackets';
import type { Language } from './definitions';

/** `AsyncFunction("setStringAsync") { content: String, options: SetStringOptions -> …` */
export const kotlin: Language = {
  folders: ['android/src/main'],
  ending: '.kt',
  entry:
    /\b(AsyncFunction|Function|Property|Constant|Events|Prop|PropGroup|Class|View|ViewEvent)\s*(?:<[^>(]*>+)?\(/,
  beforeBody: /^\s*(?:Coroutine\s*)?\{/,
  classOf: (entry, head) => /(\w+)::class/.exec(head)?.[1] ?? /<(\w+)>/.exec(entry)?.[1],
  eventsOf(head, file) {
    const constant = /^\s*(\w+)\s*$/.exec(head)?.[1];
    const list =
      constant && new RegExp(`${constant}\\s*=\\s*(arrayOf\\([^)]*\\)|"[^"]+")`).exec(file);
    return quoted(list ? list[1]! : head);
  },
  parametersOf(body) {
    const list = /^\s*([^{}]*?)->/.exec(body)?.[1];
    // The arrow may also belong to the first statement.
    return list === undefined || /\breturn\b|=/.test(list) ? [] : split(list).map(typeOf);
  },
  nameOf: (constant, file) => new RegExp(`${constant}\\s*=\\s*"([^"]+)"`).exec(file)?.[1],
};
