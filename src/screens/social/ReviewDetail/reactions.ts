import type { CommentReaction } from '../../../api/reviews';
import type { IconName } from '../../../theme/iconName';

interface Kind {
  emoji: string;
  icon: IconName;
  color: 'danger' | 'gold';
  label: string;
}

export const KINDS: Kind[] = [
  { emoji: 'heart', icon: 'heart', color: 'danger', label: 'J’aime' },
  { emoji: 'thumbsup', icon: 'thumbs-up', color: 'gold', label: 'Bravo' },
  { emoji: 'smile', icon: 'smile', color: 'gold', label: 'Cool' },
];

/** The service may know kinds that this version of the app does not: they are drawn as hearts. */
export const kindOf = (emoji: string) =>
  KINDS.find((kind) => kind.emoji === emoji) ?? { icon: 'heart', color: 'gold' as const };

type Reactions = CommentReaction[] | null | undefined;

export const countOf = ({ count }: CommentReaction) => Number(count) || 0;

export const ownReaction = (reactions: Reactions): string | false =>
  reactions?.find(({ userReacted }) => !!userReacted)?.emoji ?? false;

/** Each member has one reaction at most. */
export function withReaction(reactions: Reactions, choice: string | false): CommentReaction[] {
  const all = reactions ?? [];
  if (ownReaction(all) === choice) return all;
  const others = all
    .map((entry) =>
      entry.userReacted ? { ...entry, count: countOf(entry) - 1, userReacted: false } : entry,
    )
    .filter((entry) => countOf(entry) > 0);
  if (choice === false) return others;
  const isChosen = ({ emoji }: CommentReaction) => emoji === choice;
  return others.some(isChosen)
    ? others.map((entry) =>
        isChosen(entry) ? { ...entry, count: countOf(entry) + 1, userReacted: true } : entry,
      )
    : [...others, { emoji: choice, count: 1, userReacted: true }];
}
