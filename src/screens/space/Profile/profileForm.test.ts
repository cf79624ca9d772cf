import type { User } from '../../../api/auth';
import {
  changesOf,
  isPseudoRefused,
  problemsOf,
  valuesOf,
  type ProfileValues,
} from './profileForm';

const user = {
  name: 'Miora Rasolofonirina',
  pseudo: 'Jo',
  email: 'miora@exemple.mg ',
  latitude: -18.9,
  longitude: 47.5,
  preferred_genres: '["Roman","Art"]',
  is_contributor: 1,
} as User;

test('only what differs from the record is sent', () => {
  const changes = (values: Partial<ProfileValues>, of = user) =>
    changesOf({ ...valuesOf(of), ...values }, of);
  expect(changes({})).toEqual({});
  expect(changes({ pseudo: ' Jo ', position: { lat: -18.9, lng: 47.5 } })).toEqual({});
  expect(changes({ pseudo: '', city: 'Ivato ' })).toEqual({ pseudo: null, city: 'Ivato ' });
  expect(changes({ position: { lat: -18.9, lng: 2 } })).toEqual({ latitude: -18.9, longitude: 2 });
  expect(changes({ email: 'a@b.mg ' })).toEqual({ email: 'a@b.mg' });
  expect(changes({ preferred_genres: ['Art', 'Roman'] })).toEqual({
    preferred_genres: ['Art', 'Roman'],
  });
});

test.each<[Partial<ProfileValues>, Partial<User>, string[]]>([
  // The app's own display names may be short.
  [{}, {}, []],
  [{ pseudo: 'Ny' }, {}, ['pseudo']],
  [{ pseudo: 'Ny' }, { is_contributor: 0 }, []],
  [{ pseudo: 'Éva l’aînée_2.0-b' }, {}, []],
  [{ pseudo: 'Éva!' }, {}, ['pseudo']],
  [{ pseudo: 'x'.repeat(51) }, {}, ['pseudo']],
  // Refused when it is sent.
  [{ pseudo: '   ' }, {}, []],
  [{ email: '' }, {}, []],
  [{ email: 'a@b.mg ' }, {}, []],
  [{ email: 'a@b' }, {}, ['email']],
  [{ email: 'a b@c.mg' }, {}, ['email']],
  [{}, { name: ' ' }, ['name']],
])('of %j with %j, %j is to be corrected', (values, record, wrong) => {
  const member = { ...user, ...record };
  expect(Object.keys(problemsOf({ ...valuesOf(member), ...values }, member))).toEqual(wrong);
});

test('a pseudo of blanks is refused, none is not', () => {
  const isRefused = (pseudo: string) => isPseudoRefused({ ...valuesOf(user), pseudo });
  expect(['', '   ', 'Ny', 'Eva'].map(isRefused)).toEqual([false, true, true, false]);
});
