import { insertMention, segmentsOf, typedName } from './mentions';

test.each([
  ['Bonjour', ''],
  ['Bonjour @', ''],
  ['Bonjour @m', 'm'],
  ['Bonjour @ab cd ', 'ab cd'],
  ['Bonjour @ab,', ''],
  ['Bonjour @ab\n', ''],
  ['@[Abcdef] ', ''],
  ['@Éléa', 'Éléa'],
  [`@${'a'.repeat(50)}`, 'a'.repeat(50)],
  [`@${'a'.repeat(51)}`, ''],
])('in «%s» the name being typed is «%s»', (text, name) => {
  expect(typedName(text)).toBe(name);
});

test.each([
  ['Merci @abc', 'abc', 'Merci @[Abcdef] '],
  ['Merci @ abc', 'abc', 'Merci @[Abcdef] '],
  ['Merci @abc ', 'abc', 'Merci @[Abcdef] '],
  ['Merci @abcd', 'abc', 'Merci @[Abcdef] d'],
])('in «%s», after a search for «%s», the choice makes «%s»', (text, searched, after) => {
  expect(insertMention(text, searched, 'Abcdef')).toBe(after);
});

test.each([
  ['Merci @[Ab Cd] !', 'Merci |<Ab Cd>| !'],
  ['@[a] et @x', '@[a]| et |@x'],
  ['@[ ab ]', '<ab>'],
  ['@[] @[abc', '@[] @[abc'],
  ['Merci @abc.', 'Merci |<abc.>'],
  ['contact@ville', 'contact|<ville>'],
  ['@[Soa] et @Tahina', '<Soa>| et |<Tahina>'],
])('«%s» is drawn as «%s»', (text, drawn) => {
  const segments = segmentsOf(text).map((each) => (each.isMention ? `<${each.text}>` : each.text));
  expect(segments.join('|')).toBe(drawn);
});
