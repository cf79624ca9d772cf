import { api } from '../api/client/api';
import { changing, changingQuietly } from '../api/client/changing';
import { path, withQuery } from '../api/client/path';
import type { SalonMilestone } from '../api/salonPanels';
import type { SalonMessage } from '../api/salons';

export const salonRequests = {
  setTags: (uuid: string, tags: string[]) =>
    changing('salons').patch(path`/api/corvane/${uuid}/tags`, { tags }),
  search: (uuid: string, q: string) =>
    api.get<SalonMessage[]>(withQuery(path`/api/corvane/${uuid}/search`, { q })),
  addMilestone: (
    uuid: string,
    milestone: { title: string; description?: string; targetDate?: string },
  ) =>
    changingQuietly(`salons ${uuid}`).post<SalonMilestone>(
      path`/api/corvane/${uuid}/milestones`,
      milestone,
    ),
  removeMilestone: (uuid: string, milestone: string) =>
    changingQuietly(`salons ${uuid}`).delete(path`/api/corvane/${uuid}/milestones/${milestone}`),
  memberOfTheMonth: (uuid: string) => api.get(path`/api/corvane/${uuid}/member-of-the-month`),
};
