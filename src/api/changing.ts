import { tellChanged, type Subject } from './changes';
import { api, type ApiResponse, type RequestOptions } from './client';
import { failureOf, UnknownOutcomeError } from './errors';
import { watchOutcome, type IsNew } from './lostAnswer';

interface ChangeOptions<Answer> extends Pick<RequestOptions, 'namesSession'> {
  /**
   * Looks after a lost answer whether the change was made, and gives its answer or `true`. Needed only
   * where no list or record that the app has loaded shows the change. `isNew` tells what came into
   * being since the change was sent from what was there before.
   */
  find?: (isNew: IsNew) => Promise<Answer | boolean | undefined>;
}

/**
 * The way to change something. `touches` names what changes: lists and pages that show it load again.
 * A change is sent once. When its answer is lost, the app looks whether it was made: a caller gets the
 * answer as if nothing had happened, or an error that says whether anything is known.
 *
 *     const change = changing('loans', 'copies');
 *     cancel: (uuid: string) => change.patch(path`/api/borrows/${uuid}/cancel`),
 */
export function changing(...touches: Subject[]) {
  async function make<Answer extends ApiResponse>(
    path: string,
    body: unknown,
    request: () => Promise<Answer>,
    find?: ChangeOptions<Answer>['find'],
  ): Promise<Answer> {
    const outcome = watchOutcome(touches, path, body);
    try {
      return await request();
    } catch (error) {
      if (failureOf(error) !== 'cut') throw error;
      const made = await outcome.find(find);
      if (made === undefined) throw new UnknownOutcomeError();
      if (made === false) throw error;
      return made === true ? ({ success: true } as Answer) : made;
    } finally {
      tellChanged(...touches);
    }
  }

  const sender =
    (method: string) =>
    <Data = unknown, Extra = object>(
      path: string,
      body?: unknown,
      { find, ...options }: ChangeOptions<ApiResponse<Data, Extra>> = {},
    ) =>
      make(path, body, () => api.post<Data, Extra>(path, body, { ...options, method, retries: 0 }), find);

  return {
    post: sender('POST'),
    put: sender('PUT'),
    patch: sender('PATCH'),
    delete: sender('DELETE'),
    upload: <Data = unknown>(path: string, form: FormData) =>
      make(path, undefined, () => api.upload<Data>(path, form)),
  };
}
