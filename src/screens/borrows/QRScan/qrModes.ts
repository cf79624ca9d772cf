import { borrows, hasReturned, isLent } from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client/api';
import { answerOrThrow } from '../../../api/client/queryClient';
import { hasMoved, type Sent } from '../../../api/copies';
import { handovers } from '../../../api/handovers';
import { relayTransfers } from '../../../api/transfers';
import { ownLoans } from '../../../hooks/ownLoans';
import { askNow } from '../../../hooks/useRecord';

/** What a page of codes is opened for. */
export interface Subject {
  borrowUuid?: string;
  passedOnUuid?: string;
  sent?: Sent;
  batchUuid?: string;
  depotId?: number;
}

interface Mode {
  label: string;
  /** Its code may travel by message: it can be shared, and typed. */
  parcel: boolean;
  instruction?: string;
}

/** The other side has scanned the code. */
interface Scanned {
  /** Undefined where the service's records do not tell. */
  isScanned: (subject: Subject) => (() => Promise<boolean>) | undefined;
  text: string;
}

/** The other side can no longer scan the code: a request was cancelled, or a receiver is away. */
interface Withdrawal {
  isWithdrawn: (loan: string) => Promise<boolean>;
  title: string;
  text: string;
  /** For a button that leads to the member's loans. */
  action: string;
}

export interface GenerateMode extends Mode {
  generate: true;
  /** Asks for the code when the page's parameters hold none. */
  request?: (subject: Subject) => Promise<ApiResponse<unknown>>;
  scanned?: Scanned;
  withdrawal?: Withdrawal;
}

export interface ScanMode extends Mode {
  generate: false;
  validate: typeof handovers.scan;
  /** The service accepts any code meant for the member. Was it the subject's? */
  isFor?: (subject: Subject) => Promise<boolean | undefined>;
}

type QrModeConfig = GenerateMode | ScanMode;

const loanCode =
  (kind: Parameters<typeof handovers.forLoan>[1]): GenerateMode['request'] =>
  ({ borrowUuid = '' }) =>
    handovers.forLoan(borrowUuid, kind);

const batchCode =
  (kind: Parameters<typeof handovers.forBatch>[1]): GenerateMode['request'] =>
  ({ batchUuid = '' }) =>
    handovers.forBatch(batchUuid, kind);

const LENT: Scanned = {
  isScanned: ({ borrowUuid, passedOnUuid }) => {
    if (passedOnUuid) return () => hasReturned(passedOnUuid);
    return borrowUuid ? () => isLent(borrowUuid) : undefined;
  },
  text: 'Le livre est remis.',
};
const RETURNED: Scanned = {
  isScanned: ({ borrowUuid }) => (borrowUuid ? () => hasReturned(borrowUuid) : undefined),
  text: 'Le livre est rendu, votre emprunt est terminé.',
};
const MOVED: Scanned = {
  isScanned: ({ sent }) => (sent ? () => hasMoved(sent) : undefined),
  text: 'Le transfert est terminé.',
};
const batchOf = async ({ batchUuid, depotId = 0 }: Subject) => {
  const { data } = await answerOrThrow(() => relayTransfers.batches(depotId), '');
  return data?.find(({ uuid }) => uuid === batchUuid);
};
const batchThatIs = (text: string, ...statuses: string[]): Scanned => ({
  isScanned: (subject) =>
    subject.depotId
      ? async () => statuses.includes((await batchOf(subject))?.status ?? '')
      : undefined,
  text,
});

/** The receiver's scan accepts a batch, the sender's completes it. */
async function isBatchConfirmed(subject: Subject): Promise<boolean | undefined> {
  if (!subject.depotId) return undefined;
  const batch = await batchOf(subject);
  const isIncoming = batch?.to_depot_id === subject.depotId;
  return batch && batch.status !== (isIncoming ? 'pending' : 'accepted');
}

/** Lent or still asked for, the loan is among the lender's. */
const isNotLent = async (loan: string) => {
  const { data } = await answerOrThrow(borrows.holdings, '');
  return !data?.some(({ uuid }) => uuid === loan);
};
const isNotReturning = async (loan: string) => {
  const { data } = await answerOrThrow(() => borrows.mine({ limit: 100 }), '');
  const status = data?.find(({ uuid }) => uuid === loan)?.status;
  return !!status && ['active', 'overdue', 'relay_pending'].includes(status);
};

const LENDING: Withdrawal = {
  isWithdrawn: isNotLent,
  title: 'Ce code ne sert plus',
  text: 'Le livre a été remis, ou la demande a pris fin.',
  action: 'Ouvrir « Mes livres »',
};
const RETURN: Withdrawal = {
  isWithdrawn: isNotReturning,
  title: "Ce code n'est plus valable",
  text: 'Il a expiré, ou ce relais ne peut pas recevoir le livre pour le moment.',
  action: 'Choisir un relais',
};

const shown = { generate: true, parcel: false } as const;
const scanned = { generate: false, parcel: false, validate: handovers.scan } as const;

const AUTO_SCAN: QrModeConfig = {
  ...scanned,
  label: 'Scanner un QR',
  // The holder of two requested books may show the code of one and hand over the other.
  isFor: async ({ borrowUuid }) => {
    if (!borrowUuid) return undefined;
    const { data } = await askNow(ownLoans);
    return !data?.some(
      ({ uuid, status }) => uuid === borrowUuid && (status === 'pending' || status === 'accepted'),
    );
  },
};

// A `Map`, since the name may come from a link: a plain object would find "constructor" too.
const MODES = new Map<string, QrModeConfig>(
  Object.entries({
    'auto-scan': AUTO_SCAN,
    return: { ...scanned, label: 'Scanner QR de retour' },
    handover: {
      ...shown,
      label: 'QR remise emprunt — à montrer',
      request: loanCode('handover'),
    },
    'relay-handover': { ...scanned, label: 'Scanner QR du relais' },
    'relay-return': {
      ...shown,
      label: 'QR dépôt au relais',
      request: loanCode('relay-return'),
    },
    'member-transfer': {
      ...shown,
      label: 'Transfert entre membres',
      request: loanCode('member-transfer'),
    },
    'peer-handover': {
      ...shown,
      label: 'QR remise emprunt — à montrer',
      request: loanCode('peer-handover'),
      scanned: LENT,
      withdrawal: LENDING,
    },
    'batch-send': {
      ...shown,
      parcel: true,
      label: "QR d'envoi — lot de livres",
      request: batchCode('send'),
      scanned: batchThatIs(
        "L'envoi du lot est confirmé. Quand les livres sont arrivés, scannez le code de réception : le lot est sous « Historique » dans vos transferts.",
        'accepted',
        'completed',
      ),
      instruction:
        'Transmettez ce code au relais destinataire (WhatsApp, SMS…). Il devra le saisir ou le scanner pour confirmer la réception du colis.',
    },
    'batch-receive': {
      ...shown,
      parcel: true,
      label: 'QR de réception — lot de livres',
      request: batchCode('receive'),
      scanned: batchThatIs('Le lot est bien arrivé.', 'completed'),
      instruction:
        'Transmettez ce code au relais source (WhatsApp, SMS…). Il devra le saisir ou le scanner pour finaliser le transfert.',
    },
    'scan-batch': {
      ...scanned,
      parcel: true,
      label: 'Scanner / Saisir code de lot',
      isFor: isBatchConfirmed,
      instruction:
        "Saisissez le token reçu par message, ou scannez le QR si l'autre relais est en face à face.",
    },
    borrow_handover: {
      ...shown,
      label: 'QR remise emprunt — à montrer',
      request: loanCode('handover'),
      scanned: LENT,
      withdrawal: LENDING,
    },
    return_handover: {
      ...shown,
      label: 'QR retour — à montrer',
      scanned: RETURNED,
      withdrawal: RETURN,
    },
    transfer_handover: {
      ...shown,
      label: 'QR transfert main propre — à montrer',
      scanned: MOVED,
    },
    transfer_parcel: {
      ...scanned,
      parcel: true,
      label: 'Validation colis — saisir le code',
      validate: handovers.validateParcel,
      instruction:
        "Saisissez le code court reçu par message (ex: AB12CD), ou scannez le QR du colis si l'émetteur est en face à face.",
    },
  }),
);

export const getModeConfig = (mode: string): QrModeConfig => MODES.get(mode) ?? AUTO_SCAN;
