/*
 * Super-administrators manage badges, experience rules, the experience per review, and games with
 * their rewards through these routes. Badges and rules share one generic set of routes, while
 * games have their own, because they also own rewards and participations kept elsewhere in the
 * store. A handler checks its input, changes the request's store, logs the action and then
 * answers. The access check is registered ahead of the routes and so covers the nested ones too.
 */
import { type Context, Hono } from 'hono';

import type { BadgeCatalogEntry } from '../../src/api/badges';
import type { GameDefinition, GameReward, XpRule } from '../../src/api/rewards';
import { logAction } from '../configuration/adminLog';
import { ok, readBody, refuse, stop } from '../http';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import type { Store } from '../store';

type Body = Record<string, unknown>;

const text = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
/**
 * Gives a whole number from 0 up: "2.6" becomes 3, while -3 and "abc" become 0.
 */
const count = (value: unknown) => Math.max(0, Math.round(Number(value) || 0));
const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

/** Paths to list, add, change and delete the rows of a table whose keys super-administrators choose. */
function keyed<Row extends object>(
  kind: string,
  keyName: keyof Row & string,
  rowsOf: (c: Context<MemberEnv>) => Row[],
  read: (body: Body) => Partial<Row>,
  texts: { unknown: string; taken: string; missing: string },
  onRemoved?: (store: Store, key: string) => void,
) {
  const routes = new Hono<MemberEnv>();
  const keyOf = (row: Row) => String(row[keyName]);
  // Ignores case, so a path with "SUN" finds the row "sun", and a new key cannot differ from an
  // old one by case alone.
  const find = (c: Context<MemberEnv>, key: string) =>
    rowsOf(c).find((row) => isSame(keyOf(row), key));

  routes.get('/', (c) => ok(c, rowsOf(c)));
  routes.post('/', async (c) => {
    const body = await readBody(c);
    const key = text(body[keyName]);
    // The key is not lowered here: "Sun" is refused with 400 before the search for a duplicate.
    if (!/^[a-z0-9_-]+$/.test(key) || !text(body.name)) return refuse(c, 400, texts.missing);
    if (find(c, key)) return refuse(c, 409, texts.taken);
    // Only fields that have a reader are copied from the body. The key comes last and is the
    // trimmed one that was checked.
    rowsOf(c).push({ ...read(body), [keyName]: key } as Row);
    logAction(c, `${kind}_create`, key);
    return ok(c);
  });
  routes.patch('/:key', async (c) => {
    const row = find(c, c.req.param('key'));
    if (!row) return refuse(c, 404, texts.unknown);
    const body = await readBody(c);
    // A change may leave the name out, but may not blank it.
    if ('name' in body && !text(body.name)) return refuse(c, 400, texts.missing);
    Object.assign(row, read(body));
    logAction(c, `${kind}_update`, keyOf(row));
    return ok(c);
  });
  routes.delete('/:key', (c) => {
    const rows = rowsOf(c);
    const row = find(c, c.req.param('key'));
    if (!row) return refuse(c, 404, texts.unknown);
    // Removes the row from the store's own array, since this function can read that array but has
    // no way to replace it.
    rows.splice(rows.indexOf(row), 1);
    // Passes the key as the row spells it, not as the path did, because the cleanup compares
    // exactly.
    onRemoved?.(c.var.store, keyOf(row));
    logAction(c, `${kind}_delete`, keyOf(row));
    return ok(c);
  });
  return routes;
}

/** Reads the fields that a request names, and leaves the others out. */
const fields =
  <Row>(readers: Record<string, (value: unknown) => unknown>) =>
  (body: Body) =>
    Object.fromEntries(
      Object.entries(readers)
        .filter(([name]) => name in body)
        .map(([name, read]) => [name, read(body[name])]),
    ) as Partial<Row>;

const badgeRoutes = keyed<BadgeCatalogEntry>(
  'badge',
  'badge_key',
  (c) => c.var.store.badges,
  fields({ name: text, description: text, icon: text, rarity: text, xp_reward: count }),
  {
    unknown: "Ce badge n'existe plus.",
    taken: 'Cette clé de badge existe déjà.',
    missing: 'Clé et nom sont obligatoires.',
  },
  (store, removed) => {
    // Rows with a null key give experience alone and stay. An award of the removed badge goes as a
    // whole, with its xp_points.
    const isLeft = ({ badge_key: key }: { badge_key: string | null }) => key !== removed;
    store.awards = store.awards.filter(isLeft);
    for (const [code, rewards] of store.gameRewards)
      store.gameRewards.set(code, rewards.filter(isLeft));
  },
);

/**
 * Deleting a rule needs no cleanup: awards hold their points as numbers and do not refer to the
 * rule.
 */
const xpRoutes = keyed<XpRule>(
  'xp_rule',
  'rule_key',
  (c) => c.var.store.xpRules,
  fields({
    name: text,
    description: text,
    xp_points: count,
    source_type: text,
    category: text,
    is_active: (value) => (value ? 1 : 0),
  }),
  {
    unknown: "Cette règle n'existe plus.",
    taken: 'Cette clé de règle existe déjà.',
    missing: 'Clé et nom sont obligatoires.',
  },
);

/**
 * The code has no reader here, so a change cannot rename a game. Rewards and participations refer
 * to the game by that code.
 */
const readGame = fields<GameDefinition>({
  title: text,
  description: text,
  game_type: text,
  progress_type: text,
  icon_name: text,
  // With a target of 0, a progress of 0 would already complete the challenge, so 0 becomes 1.
  target: (value) => Math.max(1, count(value)),
  unit: text,
  reward_label: text,
  is_published: (value) => (value ? 1 : 0),
});

/** A game cannot have these codes: they are other paths of this router. */
const RESERVED = ['all', 'badges', 'settings', 'xp-rules'];

export const administration = new Hono<MemberEnv>();
administration.use(superAdminsOnly);
administration.route('/badges', badgeRoutes);
administration.route('/xp-rules', xpRoutes);

administration.get('/settings', (c) => ok(c, { xp_per_review: c.var.store.xpPerReview }));
// Must be registered before the change of "/:code", which would otherwise take "settings" for a
// game's code.
administration.patch('/settings', async (c) => {
  // Counts for later reviews only, since awards already stored keep their points.
  c.var.store.xpPerReview = count((await readBody(c)).xp_per_review);
  logAction(c, 'update_setting', 'xp_per_review');
  return ok(c);
});

administration.get('/all', (c) => ok(c, c.var.store.games));

administration.post('/', async (c) => {
  const { store } = c.var;
  const body = await readBody(c);
  const code = text(body.code);
  // Hyphens are allowed but underscores are not, unlike in the keys of badges: "quiz-2" passes and
  // "quiz_2" is refused.
  if (!/^[a-z0-9-]+$/.test(code) || !text(body.title)) {
    return refuse(c, 400, 'Code et titre sont obligatoires');
  }
  if (RESERVED.includes(code))
    return refuse(c, 409, 'Ce code est réservé : choisissez-en un autre.');
  if (store.games.some((game) => game.code === code)) return refuse(c, 409, 'Ce code existe déjà.');
  // The empty title only satisfies the type: the check above ensures that the body brings a real
  // one, which replaces it.
  store.games.push({ title: '', ...readGame(body), code });
  logAction(c, 'game_create', code);
  return ok(c);
});

/**
 * Ends the request with 404 through `stop` when no game has the code, so the handlers go on
 * without a check of their own.
 */
function gameOf(c: Context<MemberEnv>): GameDefinition {
  const game = c.var.store.games.find(({ code }) => code === c.req.param('code'));
  return game ?? stop(c, 404, "Ce jeu n'existe plus.");
}

administration.patch('/:code', async (c) => {
  const game = gameOf(c);
  const body = await readBody(c);
  // The title must come with every change of a game, whereas a badge or a rule may leave its name
  // out.
  if (!text(body.title)) return refuse(c, 400, 'Code et titre sont obligatoires');
  Object.assign(game, readGame(body));
  logAction(c, 'game_update', game.code);
  return ok(c);
});

administration.patch('/:code/publish', async (c) => {
  const game = gameOf(c);
  game.is_published = (await readBody(c)).isPublished ? 1 : 0;
  logAction(c, game.is_published ? 'game_publish' : 'game_unpublish', game.code);
  return ok(c);
});

administration.delete('/:code', (c) => {
  const { store } = c.var;
  const game = gameOf(c);
  // Rewards and participations go with the game, so a new game with the same code starts without
  // them. Awards already given are not touched.
  store.games = store.games.filter((each) => each !== game);
  store.gameRewards.delete(game.code);
  store.joinedChallenges = store.joinedChallenges.filter(({ code }) => code !== game.code);
  logAction(c, 'game_delete', game.code);
  return ok(c);
});

administration.get('/:code/rewards', (c) =>
  ok(c, c.var.store.gameRewards.get(gameOf(c).code) ?? []),
);

administration.put('/:code/rewards', async (c) => {
  const { store } = c.var;
  const { code } = gameOf(c);
  const { rewards } = await readBody(c);
  if (!Array.isArray(rewards)) return refuse(c, 400, 'Récompenses manquantes.');
  // The new list is built apart and stored only when complete, so an unknown badge leaves the
  // former rewards as they were.
  const kept: GameReward[] = [];
  for (const { badge_key: typed, xp_points: points } of rewards as Body[]) {
    // A blank key is allowed and stands for a reward of experience alone. Otherwise the
    // catalogue's spelling is kept, not the typed one.
    const badge = store.badges.find(({ badge_key: key }) => isSame(key, text(typed)));
    if (text(typed) && !badge) return refuse(c, 400, `Badge inconnu : ${text(typed)}`);
    // The order follows the list as sent: the length before each push gives 0, 1, 2.
    kept.push({
      badge_key: badge?.badge_key ?? null,
      xp_points: count(points),
      sort_order: kept.length,
    });
  }
  store.gameRewards.set(code, kept);
  logAction(c, 'game_rewards', code);
  return ok(c);
});
