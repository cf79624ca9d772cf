import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import type { Os } from '../native/host';
import { block } from './brackets';
import { kotlin } from './kotlin';
import { swift } from './swift';

export interface Call {
  isAsync: boolean;
  /** Their types, such as "String?". Null when they stand elsewhere in the sources. */
  parameters: string[] | null;
}

/** What a native module offers to JavaScript, or one of its classes or views. */
export interface Definition {
  calls: { [name: string]: Call };
  properties: string[];
  /** Of a view: what React passes to it, and what it reports. */
  props: string[];
  events: string[];
  classes: { [name: string]: Definition };
  views: { [name: string]: Definition };
}

/** How to read the definition of a native module in Kotlin or in Swift. */
export interface Language {
  folders: string[];
  ending: string;
  /** The start of an entry up to its bracket, as `AsyncFunction(`. */
  entry: RegExp;
  beforeBody: RegExp;
  /** The class behind a `Class` or a `View`. */
  classOf(entry: string, head: string): string | undefined;
  /** Some events are named by constants of the same file. */
  eventsOf(head: string, file: string): string[];
  parametersOf(body: string): string[] | null;
  /** For a module whose definition does not write its name out. */
  nameOf(constant: string | undefined, file: string): string | undefined;
}

function read(definition: string, file: string, language: Language): Definition {
  const found: Definition = {
    calls: {},
    properties: [],
    props: [],
    events: [],
    classes: {},
    views: {},
  };
  const entries = new RegExp(language.entry, 'g');
  for (let match; (match = entries.exec(definition));) {
    const kind = match[1]!;
    const head = block(definition, entries.lastIndex - 1);
    const name = /^\s*"([^"]+)"/.exec(head)?.[1];
    const end = entries.lastIndex + head.length + 1;
    const opening = language.beforeBody.exec(definition.slice(end))?.[0];
    const body = opening ? block(definition, end + opening.length - 1) : '';
    entries.lastIndex = end + (opening ? opening.length + body.length + 1 : 0);

    if (kind === 'Class' || kind === 'View') {
      const type = language.classOf(match[0], head) ?? '';
      found[kind === 'Class' ? 'classes' : 'views'][name ?? type] = read(body, file, language);
    } else if (kind.endsWith('Events') || kind === 'ViewEvent') {
      found.events.push(...language.eventsOf(head, file));
    } else if (kind.endsWith('Function')) {
      const isElsewhere = !opening || head.includes(',');
      const parameters = isElsewhere ? null : language.parametersOf(body);
      found.calls[name!] = {
        isAsync: kind.includes('Async'),
        parameters: parameters?.filter((parameter) => !parameter.endsWith('Promise')) ?? null,
      };
    } else if (name) {
      found[kind === 'Prop' ? 'props' : 'properties'].push(name);
    }
  }
  return found;
}

const filesIn = (folder: string, ending: string): string[] =>
  readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const path = join(folder, entry.name);
    if (entry.isDirectory())
      return /test|node_modules/i.test(entry.name) ? [] : filesIn(path, ending);
    return entry.name.endsWith(ending) ? [path] : [];
  });

const withoutComments = (source: string) =>
  source.replace(/^\s*\/\*[\s\S]*?\*\//gm, '').replace(/^\s*\/\/.*$/gm, '');

export function readDefinitions(os: Os): { [module: string]: Definition } {
  const language = os === 'ios' ? swift : kotlin;
  const folders = readdirSync('node_modules')
    .filter((name) => name.startsWith('expo'))
    .flatMap((name) => language.folders.map((folder) => join('node_modules', name, folder)))
    .filter((folder) => existsSync(folder));
  const modules: { [module: string]: Definition } = {};
  for (const path of folders.flatMap((folder) => filesIn(folder, language.ending))) {
    const file = withoutComments(readFileSync(path, 'utf8'));
    const start = /ModuleDefinition\s*\{/.exec(file);
    if (!start) continue;
    const definition = block(file, start.index + start[0].length - 1);
    const [, quote, given] = /\bName\(("?)(\w+)\1\)/.exec(definition) ?? [];
    const name = quote ? given : language.nameOf(given, file);
    if (name) modules[name] = read(definition, file, language);
  }
  return modules;
}
