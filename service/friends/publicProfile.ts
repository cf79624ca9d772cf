/*
 * Serves a member's profile, their picture and a ranking of reviewers, to signed-in members only.
 * Two gates apply to a profile: the account's status decides whether it is found at all, then
 * `showsProfileTo` decides how much `profileOf` fills in. Counts are worked out from the store's
 * rows on each call.
 */
import { Hono } from 'hono';

import type { PublicProfile } from '../../src/api/members';
import { DAY } from '../../src/utils/durations';
import { isHandedOver } from '../books/catalogue';
import { heldTitles } from '../borrows/keeperAt';
import { ok, refuse, rowInPath } from '../http';
import { accountByUuid, isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import { preferencesOf } from '../preferences/preferencesOf';
import { badgesOf, experienceOf } from '../rewards/badgeStates';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { showsProfileTo } from './friendship';
import { summaryFor } from './memberSummary';

function profileOf(store: Store, account: Account, reader: Account): PublicProfile {
  const { id, bio, email, phone } = account;
  const shown = preferencesOf(store, account);
  const summary = summaryFor(reader, store, account);
  // `||` rather than `??`, so an empty pseudo also falls back to the name.
  const known = { ...summary, display_name: account.pseudo || summary.name };
  // Returning here keeps the bio, contact details, counts and badges from readers who may not see
  // the profile. Reading history is reported as hidden whatever the member's own setting.
  if (!showsProfileTo(store, account, reader)) return { ...known, privacy_show_reading_history: 0 };
  const loans = store.loans.filter(({ borrowerId }) => borrowerId === id);
  const followers = store.follows.filter(({ memberId }) => memberId === id);
  // Only badges with a `since` value are kept. The count is taken before the list is cut: with 8
  // such badges, 6 are sent and `badges_count` is 8.
  const badges = badgesOf(store, account)
    .filter(({ since }) => since)
    .map(({ badge: { badge_key, name: badge_name, rarity } }) => ({
      badge_key,
      badge_name,
      rarity,
    }));
  // Email and phone each need their own setting on top of the profile's visibility. Spreading a
  // false value adds no key, so a withheld one is simply absent.
  return {
    ...known,
    bio,
    ...(shown.privacy_show_email && { email }),
    ...(shown.privacy_show_phone && { phone }),
    friends_count: store.friendships.filter(
      ({ status, requesterId, receiverId }) =>
        status === 'accepted' && [requesterId, receiverId].includes(id),
    ).length,
    book_count: heldTitles(store, account),
    active_borrows: loans.filter(isHandedOver).length,
    completed_borrows: loans.filter(({ status }) => status === 'returned').length,
    followers_count: followers.length,
    is_following: followers.some(({ followerId }) => followerId === reader.id) ? 1 : 0,
    badges: badges.slice(0, 6),
    badges_count: badges.length,
    total_xp: experienceOf(store, account).total_xp,
    privacy_show_reading_history: shown.privacy_show_reading_history,
  };
}

export const publicProfile = new Hono<MemberEnv>();

publicProfile.get('/users/:uuid/public-profile', membersOnly, (c) => {
  const { store, member } = c.var;
  const account = accountByUuid(store, c.req.param('uuid'));
  // Administrators also see applicants and suspended members, about whom they decide.
  const isShown = account && (account.status === 'active' || isAdmin(member));
  if (!isShown) return refuse(c, 404, 'Utilisateur introuvable.');
  return ok(c, profileOf(store, account, member));
});

publicProfile.get('/users/:uuid/profile', membersOnly, (c) => {
  const account = rowInPath(c, c.var.store.accounts, 'uuid', 'Utilisateur introuvable.');
  // JSON drops undefined values, so null keeps the key in the answer when there is no picture.
  return ok(c, { avatar_url: account.avatar_url ?? null });
});

publicProfile.get('/social/top-contributors', membersOnly, (c) => {
  const { store, member } = c.var;
  // Timestamps in ISO form sort as text in time order, so the 30-day limit can be compared as a
  // string.
  const since =
    c.req.query('period') === 'month' ? new Date(Date.now() - 30 * DAY).toISOString() : '';
  const recent = store.reviews.filter(({ created_at }) => created_at > since);
  // The number of reviews ranks first and the score only breaks ties. Four reviews without likes
  // score 40 but stand above three reviews with 20 likes, which score 50. The count for the period
  // replaces the total from the summary, because it is spread in first.
  const ranked = store.accounts
    .filter(({ status }) => status === 'active')
    .map((account) => {
      const own = recent.filter(({ memberId }) => memberId === account.id);
      const likes = own.reduce((sum, { likedBy }) => sum + likedBy.length, 0);
      return {
        ...summaryFor(member, store, account),
        review_count: own.length,
        contribution_score: 10 * own.length + likes,
      };
    })
    .filter(({ review_count: count }) => count > 0)
    .sort((a, b) => b.review_count - a.review_count || b.contribution_score - a.contribution_score);
  return ok(c, ranked.slice(0, 20));
});
