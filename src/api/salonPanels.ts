import { api } from './client/api';
import { changing } from './client/changing';
import { path } from './client/path';
import { agree, hasNew } from './client/proofs';
import { changeInRoom } from './salons';

export interface SalonPoll {
  uuid: string;
  question: string;
  options: string[];
  isMultiple: boolean;
  isClosed: boolean;
  votes: { optionIndex: number; count: number; userReacted: boolean }[];
  my_votes?: number[];
  total_votes?: number;
  myVote?: number | null;
}

export interface SalonQuote {
  uuid: string;
  quote_text: string;
  page_number?: string | number | null;
  book_id?: number | null;
  book_uuid?: string | null;
  book_title?: string | null;
  user_uuid?: string;
  user_name?: string | null;
  created_at: string;
}

export interface SalonMilestone {
  uuid: string;
  title: string;
}

/** A member's rating of the salon's book. Some fields come under one of several names. */
export interface SalonRating {
  id?: number;
  uuid?: string;
  rating: number;
  review?: string | null;
  author_uuid?: string;
  userUuid?: string;
  user_uuid?: string;
  author_name?: string;
  userName?: string;
  author_avatar?: string | null;
  user_avatar?: string | null;
  created_at?: string;
}

export interface SalonEvent {
  uuid: string;
  title: string;
  description?: string | null;
  event_date?: string | null;
  milestoneId?: string | null;
  milestone_title?: string | null;
}

const changePolls = (uuid: string) => changing(`salonPolls ${uuid}`);

export const salonPanels = {
  quotes: (uuid: string) => api.list<SalonQuote>(path`/api/corvane/${uuid}/quotes`),
  addQuote: (
    uuid: string,
    quote: {
      quoteText: string;
      messageUuid?: string;
      bookId?: string | number;
      pageNumber?: string;
    },
  ) =>
    changeInRoom(uuid).post(path`/api/corvane/${uuid}/quotes`, quote, {
      proof: hasNew(
        () => salonPanels.quotes(uuid),
        (known, me) =>
          agree(
            [known.user_uuid, me],
            [known.quote_text, quote.quoteText],
            [String(known.page_number ?? ''), quote.pageNumber],
          ) &&
          (!quote.bookId || [known.book_uuid, known.book_id].includes(quote.bookId)),
      ),
    }),
  removeQuote: (uuid: string, quote: string) =>
    changeInRoom(uuid).delete(path`/api/corvane/${uuid}/quotes/${quote}`),

  polls: (uuid: string) => api.list<SalonPoll>(path`/api/corvane/${uuid}/polls`),
  addPoll: (uuid: string, poll: Pick<SalonPoll, 'question' | 'options' | 'isMultiple'>) =>
    changePolls(uuid).post<SalonPoll>(path`/api/corvane/${uuid}/polls`, poll),
  vote: (uuid: string, poll: string, optionIndex: number) =>
    changePolls(uuid).set(path`/api/corvane/${uuid}/polls/${poll}/vote`, { optionIndex }),
  /** Without `optionIndex`, all of the member's votes. */
  removeVote: (uuid: string, poll: string, optionIndex?: number) =>
    changePolls(uuid).delete(
      path`/api/corvane/${uuid}/polls/${poll}/vote`,
      optionIndex === undefined ? undefined : { optionIndex },
    ),
  closePoll: (uuid: string, poll: string) =>
    changePolls(uuid).patch(path`/api/corvane/${uuid}/polls/${poll}/close`),

  milestones: (uuid: string) => api.list<SalonMilestone>(path`/api/corvane/${uuid}/milestones`),

  ratings: (uuid: string) =>
    api.list<SalonRating>(path`/api/corvane/${uuid}/ratings`, { wrapped: 'ratings' }),
  rate: (uuid: string, rating: { bookId: string | number; rating: number; review?: string }) =>
    changeInRoom(uuid).set(path`/api/corvane/${uuid}/ratings`, rating),

  events: (uuid: string) => api.list<SalonEvent>(path`/api/corvane/${uuid}/events`),
  addEvent: (
    uuid: string,
    event: { title: string; description?: string; eventDate: string; milestoneId?: string },
  ) => changeInRoom(uuid).post<SalonEvent>(path`/api/corvane/${uuid}/events`, event),
  removeEvent: (uuid: string, event: string) =>
    changeInRoom(uuid).delete(path`/api/corvane/${uuid}/events/${event}`),
};
