import type { ApiResponse } from '../../../api/client/api';
import { handovers } from '../../../api/handovers';

interface LoanOrBatch {
  borrowUuid?: string;
  batchUuid?: string;
}

interface Mode {
  label: string;
  /** Its code may travel by message: it can be shared, and typed. */
  parcel: boolean;
  instruction?: string;
}

export interface GenerateMode extends Mode {
  generate: true;
  /** Asks for the code when the page's parameters hold none: loans bring theirs, batches don't. */
  request?: (loanOrBatch: LoanOrBatch) => Promise<ApiResponse<unknown>>;
}

export interface ScanMode extends Mode {
  generate: false;
  validate: typeof handovers.scan;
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

const shown = { generate: true, parcel: false } as const;
const scanned = { generate: false, parcel: false, validate: handovers.scan } as const;

const AUTO_SCAN: QrModeConfig = { ...scanned, label: 'Scanner un QR' };

// A `Map`, since a plain object would take "constructor" for a mode too.
const MODES = new Map<string, QrModeConfig>(
  Object.entries({
    'auto-scan': AUTO_SCAN,
    // No page opens the next five, from "return" to "member-transfer".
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
    },
    'batch-send': {
      ...shown,
      parcel: true,
      label: "QR d'envoi — lot de livres",
      request: batchCode('send'),
      instruction:
        'Transmettez ce code au relais destinataire (WhatsApp, SMS…). Il devra le saisir ou le scanner pour confirmer la réception du colis.',
    },
    'batch-receive': {
      ...shown,
      parcel: true,
      label: 'QR de réception — lot de livres',
      request: batchCode('receive'),
      instruction:
        'Transmettez ce code au relais source (WhatsApp, SMS…). Il devra le saisir ou le scanner pour finaliser le transfert.',
    },
    'scan-batch': {
      ...scanned,
      parcel: true,
      label: 'Scanner / Saisir code de lot',
      instruction:
        "Saisissez le token reçu par message, ou scannez le QR si l'autre relais est en face à face.",
    },
    borrow_handover: {
      ...shown,
      label: 'QR remise emprunt — à montrer',
      request: loanCode('handover'),
    },
    return_handover: {
      ...shown,
      label: 'QR retour — à montrer',
    },
    transfer_handover: {
      ...shown,
      label: 'QR transfert main propre — à montrer',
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
