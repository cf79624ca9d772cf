import type { ReviewComment } from '../../../api/reviews';

const FIRST_ANSWERS = 2;

interface CommentRow {
  comment: ReviewComment;
  /** 0 for a comment on the review itself, one more for each answer to an answer. */
  depth: number;
}

/** Opens or folds the answers to a comment. */
interface FoldRow {
  comment?: undefined;
  root: string;
  hidden: number;
  isOpen: boolean;
}

export type ThreadRow = CommentRow | FoldRow;

const moment = ({ created_at }: ReviewComment) => Date.parse(created_at);
const oldestFirst = (comments: ReviewComment[]) =>
  comments.sort((one, other) => moment(one) - moment(other));

/**
 * The service's flat list as threads: each comment before its answers, the oldest first. A long thread
 * shows its first answers only, until `open` holds the uuid of its comment.
 */
export function threadRows(comments: ReviewComment[], open: ReadonlySet<string>): ThreadRow[] {
  const answers = new Map(comments.map(({ id }): [number, ReviewComment[]] => [id, []]));
  const roots: ReviewComment[] = [];
  for (const comment of comments) {
    // Answers to a deleted comment begin threads of their own.
    (answers.get(comment.parent_comment_id ?? NaN) ?? roots).push(comment);
  }

  const rows: ThreadRow[] = [];
  const add = (comment: ReviewComment, depth: number) => {
    const all = oldestFirst(answers.get(comment.id) ?? []);
    const isLong = depth === 0 && all.length > FIRST_ANSWERS;
    const isOpen = isLong && open.has(comment.uuid);
    rows.push({ comment, depth });
    for (const answer of isLong && !isOpen ? all.slice(0, FIRST_ANSWERS) : all)
      add(answer, depth + 1);
    if (isLong) rows.push({ root: comment.uuid, hidden: all.length - FIRST_ANSWERS, isOpen });
  };
  for (const root of oldestFirst(roots)) add(root, 0);
  return rows;
}
