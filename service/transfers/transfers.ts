import type { BatchType, ParcelType, TransferStatus } from '../../src/api/transfers';
import type { Place } from '../books/books';
import type { Subject } from '../store';
import { associationBatches } from './associationBatches';
import { passingOn } from './passingOn';
import { prepSheet } from './prepSheet';
import { relayBatches } from './relayBatches';
import { relayTransfers } from './relayTransfers';
import { seedRelayBatches, seedRelayTransfers } from './seedTransfers';

/** Copies that change hands when the receiver scans or types a code. */
export interface CopyTransfer {
  uuid: string;
  /** Passed on by hand or as a parcel, or sent out by the association itself. */
  kind: 'handover' | ParcelType | 'association';
  copyIds: number[];
  giverId: number;
  created_at: string;
  to: Place;
  /** Short for a parcel, since it is typed in. */
  token: string;
  expires_at: string;
  status: 'open' | 'done' | 'cancelled';
}

interface BetweenRelays {
  uuid: string;
  fromId: number;
  toId: number;
  status: TransferStatus;
  initiator_note: string | null;
  created_at: string;
}

/** One copy offered to another relay point. */
export interface RelayTransfer extends BetweenRelays {
  copyId: number;
}

interface PhaseCode {
  token: string;
  expires_at: string;
}

/** Several copies on their way to another relay point: sent with one code, received with another. */
export interface RelayBatch extends BetweenRelays {
  copyIds: number[];
  transfer_type: BatchType;
  receiver_note: string | null;
  /** Until when the receiver can scan the sender's code. */
  expires_at: string;
  completed_at: string | null;
  /** When both relay points were last asked whether it has arrived. */
  reminded_at?: string;
  codes: { send?: PhaseCode; receive?: PhaseCode };
}

interface TransferTables {
  copyTransfers: CopyTransfer[];
  relayTransfers: RelayTransfer[];
  relayBatches: RelayBatch[];
}

export const transfers: Subject<TransferTables> = {
  seed: (store) => ({
    copyTransfers: [],
    relayTransfers: seedRelayTransfers(store),
    relayBatches: seedRelayBatches(store),
  }),
  routes: [
    ['/api/transfers', passingOn],
    ['/api/depots', prepSheet],
    ['/api/depots', relayTransfers],
    ['/api', relayBatches],
    ['/api/member-batches', associationBatches],
  ],
};
