import { api } from '../api/client/api';
import { changing } from '../api/client/changing';
import { path } from '../api/client/path';
import { askForCode } from '../api/handovers';

export const createMemberBatch = (batch: object) =>
  changing('transfers', 'copies').post('/api/member-batches', batch);
export const getMyMemberBatches = () => api.get('/api/member-batches/mine');
export const getMemberBatch = (uuid: string) => api.get(path`/api/member-batches/${uuid}`);
export const genMemberBatchSendQR = (uuid: string) =>
  askForCode(path`/api/qr/member-batches/${uuid}/send`);
export const genMemberBatchRecvQR = (uuid: string) =>
  askForCode(path`/api/qr/member-batches/${uuid}/receive`);
