import { attempt } from '../utils/attempt';
import { failureOf } from './errors';

/**
 * Makes a change that would count twice if it were sent again. When its answer is lost, `find` looks
 * whether the service has made it all the same.
 */
export const makeOnce = <Answer>(
  change: () => Promise<Answer>,
  find: () => Promise<Answer | false | undefined>,
): Promise<Answer> =>
  change().catch(async (error: unknown) => {
    const made = failureOf(error) === 'cut' && (await attempt(find));
    if (!made) throw error;
    return made;
  });
