import { api, type RequestOptions } from './client';
import { path } from './path';

/** Sent once: asked for twice, the second would be refused for what the first has done. */
const once: RequestOptions = { retries: 0, touches: ['salons'] };

export const salons = {
  respond: (uuid: string, action: 'accept' | 'decline') =>
    api.post(path`/api/corvane/${uuid}/invitation/respond`, { action }, once),
  /** Lets in a member who has asked to join. */
  letIn: (uuid: string, userUuid: string) =>
    api.post(path`/api/corvane/${uuid}/invite`, { userUuid, action: 'approve_join' }, once),
};
