import { FLAGS, NUMBERS } from '../generated/answerFields';

const numbers = new Set(NUMBERS);
const flags = new Set(FLAGS);

/** Copies without a place are at the head office: there, null is an answer. */
const PLACES = ['location_type', 'current_location_type'];

const IS_NUMBER = /^-?\d+(\.\d+)?$/;

/** A browser takes seconds to break a word of thousands of letters into lines: no name needs so many. */
const LONGEST_NAME = 300;
const IS_NAME = /(name|title|author|pseudo|city)$/i;

/**
 * Services write the same answer in several ways: null or no field at all, 12 or "12", true, 1 or "1".
 * Screens see one: no field, a number, a boolean. What a field holds is said by the record types.
 */
export function inOneForm(value: unknown, name = ''): unknown {
  if (Array.isArray(value)) return value.map((entry) => inOneForm(entry, name));
  if (value && typeof value === 'object') {
    const fields = Object.entries(value)
      .filter(([key, field]) => field !== null || PLACES.includes(key))
      .map(([key, field]) => [key, inOneForm(field ?? 'unknown', key)]);
    return Object.fromEntries(fields);
  }
  if (typeof value === 'string' && value.length > LONGEST_NAME && IS_NAME.test(name)) {
    return `${value.slice(0, LONGEST_NAME)}…`;
  }
  if (flags.has(name) && /^[01]$/.test(String(value))) return Number(value) === 1;
  if (numbers.has(name) && typeof value === 'string' && IS_NUMBER.test(value)) return Number(value);
  return value;
}
