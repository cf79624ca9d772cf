import type { MainRoute, MainStackParams } from './params';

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
};

type GetId = (route: { params?: object }) => string | undefined;

/** Without these a push tapped while such a page is open would reuse the page of another record. */
export const recordIds = {
  ...Object.fromEntries(
    Object.entries(keys).map(([route, key]): [string, GetId] => [
      route,
      ({ params }) => {
        const id = (params as { [name: string]: unknown } | undefined)?.[key];
        return id === undefined ? undefined : String(id);
      },
    ]),
  ),
  AuthorDetail: ({ params }) => (params as Partial<MainStackParams['AuthorDetail']>)?.author?.name,
} as { [Route in MainRoute]?: GetId };
