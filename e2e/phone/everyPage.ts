import assert from 'node:assert/strict';
import type { TestContext } from 'node:test';

import type { Row } from '../../src/app/navigation/page';
import type { RootParams } from '../../src/app/navigation/params';
import { pageRoutes, tabRoutes } from '../../src/app/navigation/routes';
import { coverOf } from './keyboard';
import { startSignedIn, type Options } from './startPhone';

type NeedsParams<Params> = {
  [Route in keyof Params]: undefined extends Params[Route] ? never : Route;
}[keyof Params];

const id = (start: string, end: number) =>
  `${start.padEnd(8, '0')}-0000-4000-8000-${String(end).padStart(12, '0')}`;
const book = { uuid: id('b', 9), title: 'Le Rouge et le Noir' };
const salon = { uuid: id('5a', 1) };
const member = { userUuid: id('a', 2) };

const RECORDS: { [Route in NeedsParams<RootParams>]: RootParams[Route] } = {
  AuthorDetail: { author: { name: 'Victor Hugo' } },
  DepotBooks: { depotId: 1 },
  BookDetail: { bookUuid: book.uuid },
  BookJourney: { bookUuid: book.uuid },
  BookWithdraw: { book },
  ReviewDetail: { reviewUuid: id('4', 9001) },
  UserProfile: member,
  Conversation: member,
  CorvaneDetail: salon,
  CorvaneRoom: salon,
  EventDetail: { uuid: id('e', 1) },
  FriendChallengeDetail: { uuid: id('6a', 1) },
  LivingBookDetail: { uuid: id('7b', 1) },
};

const rows: [string, Row<unknown>][] = Object.entries({
  ...tabRoutes,
  ...pageRoutes,
});
/** Who of the demo's members opens a page, by its guard. */
const MEMBERS = { none: '01', relay: '03', admin: '06', super_admin: '06' };

/** Opens all pages of the route table; a new one needs no line here, unless it shows a record. */
export async function openEveryPage(t: TestContext, options: Options): Promise<void> {
  const wrong: { [route: string]: string[] } = {};
  for (const who of new Set(Object.values(MEMBERS))) {
    const phone = await startSignedIn(t, who, options);
    for (const [route, { guard = 'none' }] of rows) {
      if (MEMBERS[guard] !== who) continue;
      await phone.open(route, RECORDS[route as keyof typeof RECORDS]);
      const lowest = phone.fields().at(-1);
      const found = [...phone.cutOff(), ...(lowest ? await coverOf(phone, lowest) : [])];
      if (route in pageRoutes) phone.back();
      await phone.settle();
      found.push(...phone.faults.splice(0));
      if (found.length > 0) wrong[route] = found;
    }
    phone.end();
  }
  assert.deepEqual(wrong, {});
}
