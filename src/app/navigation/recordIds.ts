import type { Author, MainRoute, MainStackParams } from './params';

type Keys = { [Route in MainRoute]?: keyof NonNullable<MainStackParams[Route]> & string };

/** Routes that show one record, with the parameter that tells which. */
const keys: Keys = {
  BookDetail: 'bookUuid',
  BookJourney: 'bookUuid',
  Conversation: 'userUuid',
  UserProfile: 'userUuid',
  ReviewDetail: 'reviewUuid',
  EventDetail: 'uuid',
  CorvaneRoom: 'uuid',
  CorvaneDetail: 'uuid',
  FriendChallengeDetail: 'uuid',
  LivingBookDetail: 'uuid',
  AuthorDetail: 'author',
};

type GetId = (route: { params?: object }) => string | undefined;

/** Without these a push tapped while such a page is open would reuse the page of another record. */
export const recordIds = Object.fromEntries(
  Object.entries(keys).map(([route, key]): [string, GetId] => [
    route,
    ({ params }) => {
      const id = (params as { [name: string]: unknown } | undefined)?.[key];
      if (id === undefined) return undefined;
      // An author comes as a record, and is known by name only.
      return String((id as Partial<Author> | null)?.name ?? id);
    },
  ]),
) as { [Route in MainRoute]?: GetId };
