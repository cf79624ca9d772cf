import type { BatchType } from '../../../api/transfers';
import type { IconName } from '../../../theme/iconName';

interface BatchTypeFacts {
  key: BatchType;
  label: string;
  icon: IconName;
  /** The time that the receiver has to confirm. Only shown here: the service enforces it. */
  delay: string;
  examples: [from: string, to: string][];
  tone: 'green' | 'gold' | 'warning' | 'red';
}

export const BATCH_TYPES: [BatchTypeFacts, ...BatchTypeFacts[]] = [
  {
    key: 'urbain',
    label: 'Urbain',
    icon: 'home',
    delay: '48h — 2 jours',
    examples: [['Antananarivo', 'Antananarivo']],
    tone: 'green',
  },
  {
    key: 'regional',
    label: 'Régional',
    icon: 'truck',
    delay: '168h — 7 jours',
    examples: [
      ['Antananarivo', 'Antsirabe'],
      ['Toamasina', 'Toamasina'],
    ],
    tone: 'gold',
  },
  {
    key: 'interregional',
    label: 'Interrégional',
    icon: 'map',
    delay: '336h — 14 jours',
    examples: [
      ['Antananarivo', 'Fianarantsoa'],
      ['Toamasina', 'Mahajanga'],
    ],
    tone: 'warning',
  },
  {
    key: 'national',
    label: 'National',
    icon: 'globe',
    delay: '720h — 30 jours',
    examples: [
      ['Antananarivo', 'Toliara'],
      ['Diego', 'Fort-Dauphin'],
    ],
    tone: 'red',
  },
];

/** A type that this app does not know yet is shown as the first one, in gold. */
export const batchType = (key: string): BatchTypeFacts =>
  BATCH_TYPES.find((type) => type.key === key) ?? { ...BATCH_TYPES[0], tone: 'gold' };
