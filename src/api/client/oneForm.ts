import { NUMBERS_OR_WORDS, FLAGS, LISTS, NUMBERS } from '../generated/answerFields';

const numbers = new Set(NUMBERS);
const flags = new Set(FLAGS);
const lists = new Set(LISTS);
const numbersOrWords = new Set(NUMBERS_OR_WORDS);

/** The service takes and gives 1 for true. Screens read true or false. */
export type Flag = boolean | 0 | 1;

/** Where a copy is. For the head office the service writes null or "unknown", and pages read "unknown". */
const PLACES = ['location_type', 'current_location_type'];

/** The service uses two names for some fields. Pages read only the one on the right. */
const SPELLINGS = Object.entries({
  borrowerAddress: 'borrower_address',
  borrowerCity: 'borrower_city',
  borrowerMessage: 'borrower_message',
  borrowerName: 'borrower_name',
  borrowerPhone: 'borrower_phone',
  coverExternal: 'cover_external',
  coverUrl: 'cover_url',
  createdAt: 'created_at',
  currentMilestone: 'current_milestone',
  depotName: 'depot_name',
  eventDate: 'event_date',
  expiresAt: 'expires_at',
  holderUnavailableAt: 'holder_unavailable_at',
  iconName: 'icon_name',
  publishedDate: 'published_date',
  transferCode: 'transfer_code',
  error_code: 'code',
  userEstimatedDate: 'estimatedDate',
  estimated_date: 'estimatedDate',
  total_in_queue: 'totalInQueue',
  unread_count: 'unread',
  user_position: 'userPosition',
});

/** Keys such as "007" stay texts: as numbers they would lose their zeros. */
const IS_NUMBER = /^-?(0|[1-9]\d*)(\.\d+)?$/;
const IS_KEY = /id$/i;
const IS_PHONE = /phone$/i;

/** Browsers take seconds to lay out names of tens of thousands of letters. No book has such a title. */
const LONGEST_NAME = 2000;
const IS_NAME = /(name|title|author|pseudo|city)$/i;

/** Fields that hold a date or time. A member's text that looks like one stays as written. */
const IS_MOMENT = /(_at|At|date|Date|until|deadline|_start|_end)$/;
const MOMENT = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d[\d:.]*)(Z|[+-]\d\d:?\d\d)?$/;

/** A time that names no zone is Madagascar's: `Date` would take it for the phone's. */
const withZone = (text: string) =>
  text.replace(MOMENT, (_, day, time, zone = '+03:00') => `${day}T${time}${zone}`);

/** Where there is no record, the service may send `{}`. */
const isNoRecord = (data: unknown) =>
  typeof data === 'object' && !!data && !Array.isArray(data) && Object.keys(data).length === 0;

/**
 * The service writes the same answer in several ways. For screens null becomes no field, "12" becomes 12, 1 or "1"
 * becomes true, a time gets its zone, and what should be a list but is not is left out. Fields named in `asWritten`
 * keep what they hold.
 */
export function inOneForm(value: unknown, asWritten: string[] = [], name = ''): unknown {
  if (Array.isArray(value)) return value.map((entry) => inOneForm(entry, asWritten, name));
  if (value && typeof value === 'object') {
    const record: Record<string, unknown> = {};
    for (const [key, field] of Object.entries(value)) {
      const isOther = lists.has(key) ? !Array.isArray(field) : key === 'data' && isNoRecord(field);
      const isKept = asWritten.includes(key);
      const read = isKept ? field : isOther ? undefined : inOneForm(field, asWritten, key);
      if (read !== null && read !== undefined) record[key] = read;
    }
    for (const [other, usual] of SPELLINGS) {
      if (other in record && !record[usual]) record[usual] = inOneForm(record[other], [], usual);
    }
    return record;
  }
  if (typeof value === 'number' && IS_PHONE.test(name) && !flags.has(name)) return String(value);
  if (value === null && PLACES.includes(name)) return 'unknown';
  if (typeof value === 'string' && value.length > LONGEST_NAME && IS_NAME.test(name)) {
    return `${value.slice(0, LONGEST_NAME)}…`;
  }
  if (typeof value === 'string' && MOMENT.test(value) && IS_MOMENT.test(name))
    return withZone(value);
  if (flags.has(name) && /^(0|1|true|false)$/.test(String(value)))
    return /1|true/.test(String(value));
  if (!numbers.has(name) || typeof value !== 'string') return value;
  if (IS_NUMBER.test(value)) return Number(value);
  if (numbersOrWords.has(name) || IS_KEY.test(name)) return value;
  const number = parseFloat(value);
  return Number.isFinite(number) ? number : undefined;
}
