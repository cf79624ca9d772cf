import type { Topic } from '../../../api/client/reloads';
import {
  relayTransfers,
  type DepotTransfer,
  type DepotTransferBatch,
} from '../../../api/transfers';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';

export type Unit = DepotTransfer & { isBatch: false };
export type Batch = DepotTransferBatch & { isBatch: true };
export type Transfer = Unit | Batch;

const SHOWN = { shows: ['transfers'] satisfies Topic[] };

const newestFirst = (a: Transfer, b: Transfer) =>
  (Date.parse(b.created_at) || 0) - (Date.parse(a.created_at) || 0);

export function useRelayTransfer(depotId: number) {
  const batches = useRecord(
    ['relay batches', depotId],
    () => relayTransfers.batches(depotId),
    SHOWN,
  );
  const units = useRecord(['relay transfers', depotId], () => relayTransfers.units(depotId), SHOWN);
  const { showToast } = useToast();
  const { send, isBusy } = useSend();

  const all: Transfer[] = [
    ...(batches.data ?? []).map((batch) => ({ ...batch, isBatch: true as const })),
    ...(units.data ?? []).map((unit) => ({ ...unit, isBatch: false as const })),
  ].sort(newestFirst);

  const settle = async (
    { uuid, isBatch }: Transfer,
    status: 'accepted' | 'rejected' | 'cancelled',
    change: () => ReturnType<typeof relayTransfers.respond>,
  ) => {
    const answer = await send(change, { key: uuid });
    if (!answer) return false;
    const mark = <Row extends { uuid: string }>(rows: Row[]) =>
      rows.map((row) => (row.uuid === uuid ? { ...row, status } : row));
    if (isBatch) batches.change(mark);
    else units.change(mark);
    if (answer.message) showToast(answer.message);
    return true;
  };

  return {
    data: all,
    isWhole: !!batches.answer && !!units.answer,
    isLoading: batches.isLoading || units.isLoading,
    isRefreshing: batches.isRefreshing || units.isRefreshing,
    failure: batches.failure ?? units.failure,
    refresh: () => Promise.all([batches.refresh(), units.refresh()]),
    retry: () => {
      batches.retry();
      units.retry();
    },
    isBusy,
    accept: (unit: Unit, note: string) =>
      settle(unit, 'accepted', () =>
        relayTransfers.respond(unit.uuid, 'accept', note.trim() || undefined),
      ),
    refuse: (unit: Unit) =>
      settle(unit, 'rejected', () => relayTransfers.respond(unit.uuid, 'reject')),
    cancel: (batch: Batch) =>
      settle(batch, 'cancelled', () => relayTransfers.cancelBatch(batch.uuid)),
  };
}
