import { type Context, Hono } from 'hono';

import { looksLikeEmail } from '../../src/utils/looksLikeEmail';
import { ok, readBody, refuse, textOrNull } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { receiveFile } from '../uploads/uploads';
import { ownRecord } from './accounts';
import type { Account } from './members';

const isBetween = (value: unknown, limit: number) =>
  value !== null && value !== '' && Math.abs(Number(value)) <= limit;

const MOST_GENRES = 5;
const TEXTS = ['city', 'address', 'bio', 'facebook_profile'] as const;

const isSame = (one: string | null | undefined, other: string) =>
  one?.toLowerCase() === other.toLowerCase();

export const ownProfile = new Hono<MemberEnv>();
ownProfile.use(membersOnly);

ownProfile.patch('/', async (c) => {
  const { store, member } = c.var;
  const body = await readBody(c);
  const others = store.accounts.filter((account) => account !== member);
  const changes: Partial<Account> = {};

  for (const name of TEXTS) {
    if (name in body) changes[name] = textOrNull(body[name])?.trim() ?? null;
  }
  if ('email' in body) {
    const email = textOrNull(body.email)?.trim() ?? null;
    if (email && !looksLikeEmail(email)) return refuse(c, 400, 'Adresse email invalide.');
    if (email && others.some((account) => isSame(account.email, email))) {
      return refuse(c, 409, 'Cet email est déjà utilisé.', { code: 'EMAIL_ALREADY_USED' });
    }
    changes.email = email;
  }
  if ('pseudo' in body) {
    const pseudo = textOrNull(body.pseudo)?.trim() ?? null;
    if (pseudo && others.some((account) => isSame(account.pseudo, pseudo))) {
      return refuse(c, 409, 'Ce pseudo est déjà utilisé.', { code: 'PSEUDO_ALREADY_USED' });
    }
    changes.pseudo = pseudo;
  }
  if ('latitude' in body || 'longitude' in body) {
    const { latitude, longitude } = body;
    const isNone = latitude === null && longitude === null;
    if (!isNone && !(isBetween(latitude, 90) && isBetween(longitude, 180))) {
      return refuse(c, 400, 'Position invalide.');
    }
    Object.assign(
      changes,
      isNone
        ? { latitude: null, longitude: null }
        : {
            latitude: Number(latitude),
            longitude: Number(longitude),
          },
    );
  }
  if (Array.isArray(body.preferred_genres)) {
    const genres = [...new Set(body.preferred_genres.map(String))];
    if (genres.length > MOST_GENRES) return refuse(c, 400, 'Maximum 5 genres préférés');
    changes.preferred_genres = genres;
  }
  Object.assign(member, changes);
  return ok(c, ownRecord(store, member), { message: 'Profil mis à jour.' });
});

const changed = (c: Context<MemberEnv>, changes: Partial<Account>, message: string) => {
  const { store, member } = c.var;
  Object.assign(member, changes);
  return ok(c, ownRecord(store, member), { message });
};

ownProfile.post('/avatar', async (c) => {
  if (c.req.query('type') === 'cover') {
    return changed(c, { cover_url: await receiveFile(c, 'cover') }, 'Bannière mise à jour.');
  }
  const flag = c.var.store.flags.find(({ flagKey }) => flagKey === 'profile_avatar_edit');
  if (flag && !flag.isEnabled) {
    return refuse(c, 409, "La modification de la photo est gérée par l'administration.");
  }
  return changed(c, { avatar_url: await receiveFile(c, 'avatar') }, 'Photo mise à jour.');
});

ownProfile.post('/cover', async (c) =>
  changed(c, { cover_url: await receiveFile(c, 'cover') }, 'Bannière mise à jour.'),
);

ownProfile.put('/relay-hours', async (c) => {
  if (!c.var.member.is_relay_member) return refuse(c, 409, 'Réservé aux membres relais.');
  const hours = textOrNull((await readBody(c)).hours);
  return changed(
    c,
    { relay_hours: hours },
    hours ? 'Horaires enregistrés !' : 'Horaires supprimés.',
  );
});
