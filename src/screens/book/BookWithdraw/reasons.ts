import type { IconName } from '../../../components/icons/Icon';

export type Reason = 'lost' | 'damaged' | 'withdrawn';

interface ReasonTexts {
  id: Reason;
  label: string;
  description: string;
  icon: IconName;
}

export const REASONS: ReasonTexts[] = [
  {
    id: 'lost',
    label: 'Livre perdu',
    description:
      'Le livre a été perdu pendant ou après un emprunt. Il ne peut pas être réintégré.',
    icon: 'x-circle',
  },
  {
    id: 'damaged',
    label: 'Livre abîmé',
    description:
      'Le livre est trop abîmé pour continuer à circuler. Vous pourrez le réintégrer après réparation.',
    icon: 'alert-triangle',
  },
  {
    id: 'withdrawn',
    label: 'Retrait volontaire',
    description: 'Vous souhaitez retirer temporairement votre livre du catalogue.',
    icon: 'archive',
  },
];
