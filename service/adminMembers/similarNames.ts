/*
 * Finds accounts whose names resemble a newcomer's, best score first. Names are folded and their
 * words sorted, then compared in three steps: equal, a few typos apart, or one contained in the
 * other.
 */
import type { SimilarNameMatch } from '../../src/api/adminMembers';
import { folded } from '../folded';
import type { Account } from '../members/members';

/**
 * Counts the letters to add, drop or replace. Only the previous row is kept: row[j] is the cost of
 * reaching the first j letters of other.
 */
function editDistance(one: string, other: string): number {
  let row = Array.from({ length: other.length + 1 }, (_, index) => index);
  for (let i = 1; i <= one.length; i += 1) {
    const next = [i];
    for (let j = 1; j <= other.length; j += 1) {
      const swap = row[j - 1]! + Number(one[i - 1] !== other[j - 1]);
      next.push(Math.min(row[j]! + 1, next[j - 1]! + 1, swap));
    }
    row = next;
  }
  return row.at(-1)!;
}

/** The same words in any order are the same name. */
const normalized = (name: string) => folded(name).split(/\W+/).filter(Boolean).sort().join(' ');

const TYPOS = 3;

export function similarity(
  one: string,
  other: string,
): Pick<SimilarNameMatch, 'match_type' | 'similarity_score'> | null {
  const [a, b] = [normalized(one), normalized(other)];
  if (!a || !b) return null;
  if (a === b) return { match_type: 'exact_normalized', similarity_score: 1 };
  const changes = editDistance(a, b);
  // One change in 18 letters gives 1 - 1/18, rounded to 0.94.
  const score = Math.round(100 * (1 - changes / Math.max(a.length, b.length))) / 100;
  if (changes <= TYPOS) return { match_type: 'levenshtein', similarity_score: score };
  // The shorter name needs at least two words, or sharing one common first name would be a match.
  const [few, many] = [a.split(' '), b.split(' ')].sort((x, y) => x.length - y.length);
  const isPart = few!.length > 1 && few!.every((word) => many!.includes(word));
  return isPart ? { match_type: 'substring', similarity_score: score } : null;
}

export const similarNames = (accounts: Account[], newcomer: Account): SimilarNameMatch[] =>
  accounts
    .flatMap((account) => {
      const { uuid, realName: name, status, phone, email } = account;
      // The newcomer is in the list too and would match perfectly.
      const match = account === newcomer ? null : similarity(name, newcomer.realName);
      return match ? { uuid, name, status, phone, email, ...match } : [];
    })
    .sort((a, b) => b.similarity_score! - a.similarity_score!);
