import { scriptedFetch } from '../../../testing/scriptedFetch';
import { getModeConfig } from './qrModes';

const loan = (kind: string) => ({ path: `/api/qr/borrows/l%2F1/${kind}`, body: {} });
const batch = (kind: string) => ({ path: `/api/qr/batches/b/${kind}`, body: {} });
const scan = { path: '/api/qr/scan', body: { token: 'AB12' } };

test.each<[mode: string, request: object | undefined]>([
  ['auto-scan', scan],
  ['return', scan],
  ['handover', loan('handover')],
  ['relay-handover', scan],
  ['relay-return', loan('relay-return')],
  ['member-transfer', loan('member-transfer')],
  ['peer-handover', loan('peer-handover')],
  ['batch-send', batch('send')],
  ['batch-receive', batch('receive')],
  ['scan-batch', scan],
  ['borrow_handover', loan('handover')],
  ['return_handover', undefined],
  ['transfer_handover', undefined],
  ['transfer_parcel', { path: '/api/transfers/validate', body: { transferCode: 'AB12' } }],
  ['unknown', scan],
  ['constructor', scan],
])('%s', async (name, request) => {
  const sent = scriptedFetch(() => ({}));
  const mode = getModeConfig(name);
  if (mode.generate) await mode.request?.({ borrowUuid: 'l/1', batchUuid: 'b' });
  else await mode.validate('AB12');
  expect(sent).toEqual(request ? [expect.objectContaining({ method: 'POST', ...request })] : []);
});
