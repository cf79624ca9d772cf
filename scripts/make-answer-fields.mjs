// Lists the fields that the records in src/api call numbers, flags and lists, for src/api/client/oneForm.ts:
// `node scripts/make-answer-fields.mjs`. Run it again after a change of records; the list is committed.
// With `--check` it writes nothing, and fails when that was forgotten.
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

import ts from 'typescript';

const LIST = 'src/api/generated/answerFields.ts';

const { config } = ts.readConfigFile('tsconfig.json', ts.sys.readFile);
const { options } = ts.parseJsonConfigFileContent(config, ts.sys, '.');
const files = ts.sys.readDirectory('src/api', ['.ts'], ['**/*.test.ts']);
const program = ts.createProgram(files, options);
const checker = program.getTypeChecker();

/** The names of all fields, by type. One name can be a number in one record and a text in another. */
const kinds = { number: new Set(), flag: new Set(), text: new Set() };
/** Numbers in whose place words may stand. */
const wordy = new Set();
const lists = { always: new Set(), sometimes: new Set() };
const seen = new Set();

const canBe = (type, flags) =>
  (type.isUnion() ? type.types : [type]).some((each) => each.flags & flags);

function kindOf(type) {
  const can = (flags) => canBe(type, flags);
  if (can(ts.TypeFlags.Number)) return 'number';
  if (can(ts.TypeFlags.BooleanLike | ts.TypeFlags.NumberLiteral)) return 'flag';
  return can(ts.TypeFlags.String) ? 'text' : undefined;
}

/** Collects the fields of a record, and of the records in it. */
function read(type) {
  if (seen.has(type)) return;
  seen.add(type);
  if (type.isUnionOrIntersection()) return type.types.forEach(read);
  if (checker.isArrayType(type)) return read(checker.getTypeArguments(type)[0]);
  if (!(type.flags & ts.TypeFlags.Object) || type.symbol?.name === 'ArrayBuffer') return;
  for (const field of type.getProperties()) {
    const declared = checker.getTypeOfSymbol(field);
    // Where a record leaves the type open, the form that the service has sent matters.
    if (declared.flags & ts.TypeFlags.Unknown) kinds.text.add(field.name);
    const its = checker.getNonNullableType(declared);
    lists[checker.isArrayType(its) ? 'always' : 'sometimes'].add(field.name);
    const kind = kindOf(checker.isArrayType(its) ? checker.getTypeArguments(its)[0] : its);
    kinds[kind]?.add(field.name);
    if (kind === 'number' && canBe(its, ts.TypeFlags.String)) wordy.add(field.name);
    read(its);
  }
}

function visit(node) {
  if (ts.isInterfaceDeclaration(node) && node.name.text === 'ServerEvents')
    read(checker.getTypeAtLocation(node));
  if (ts.isCallExpression(node)) {
    const answer = checker.getAwaitedType(checker.getTypeAtLocation(node));
    if (answer?.aliasSymbol?.name === 'ApiResponse') read(answer);
  }
  ts.forEachChild(node, visit);
}
for (const file of files) visit(program.getSourceFile(file));

const isText = (name) => kinds.text.has(name);
const numbers = [...kinds.number].sort();
const flags = [...kinds.flag].filter((name) => !kinds.number.has(name)).sort();
/** Names of texts as well as of numbers or flags: the app takes their values as they arrive. */
const AMBIGUOUS = ['is_private', 'month', 'status', 'userId', 'value'];
const mixed = [...numbers, ...flags].filter((name) => isText(name) && !AMBIGUOUS.includes(name));
if (mixed.length > 0) {
  throw new Error(
    `Texts in one record, numbers or flags in another: ${mixed.join(', ')}. ` +
      'Numbers that the service sends as texts would then stay texts everywhere.',
  );
}
const alwaysLists = [...lists.always].filter((name) => !lists.sometimes.has(name)).sort();
const listed = (names) =>
  JSON.stringify(
    names.filter((name) => !isText(name)),
    null,
    2,
  );
const text = `/**
 * Written by scripts/make-answer-fields.mjs. Texts in another record, and so left out:
 * ${[...numbers, ...flags].filter(isText).join(', ')}.
 */
export const NUMBERS = ${listed(numbers)};
/** Of these, the numbers in whose place words may stand. */
export const NUMBERS_OR_WORDS = ${listed([...wordy].sort())};
export const FLAGS = ${listed(flags)};
export const LISTS = ${JSON.stringify(alwaysLists, null, 2)};
`;
const isNew = !existsSync(LIST) || readFileSync(LIST, 'utf8') !== text;
if (isNew && process.argv[2] === '--check') {
  throw new Error(`${LIST} is out of date: run "node scripts/make-answer-fields.mjs".`);
}
if (isNew) writeFileSync(LIST, text);
