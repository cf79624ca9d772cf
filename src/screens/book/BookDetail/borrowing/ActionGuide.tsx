import { Notice } from '../../../../components/notices/Notice';
import type { ShownDetail } from '../BookDetail';
import { standing } from './standing';

type Props = Pick<ShownDetail, 'book' | 'queueInfo' | 'atLimit' | 'user'>;

function guide({ atLimit, user, ...detail }: Props) {
  const { isAvailable, rank } = standing(detail);
  if (user && detail.book.holder_uuid === user.uuid) {
    return {
      title: 'Vous détenez ce livre',
      text: "Vous êtes le détenteur actuel. Si quelqu'un le demande, générez un QR de remise depuis « Mes livres ». S'il est perdu ou abîmé, déclarez-le indisponible.",
    };
  }
  if (isAvailable && !atLimit && !rank) {
    return {
      title: 'Ce livre est disponible',
      text: "Tap « Demander l'emprunt » pour le récupérer. Le détenteur acceptera, puis vous générerez un QR de remise. Pour une question avant engagement, utilisez « Contacter le détenteur ».",
    };
  }
  if (rank) {
    return {
      title: `Vous êtes en file (rang ${rank})`,
      text: 'Vous serez notifié quand le livre se libère. En attendant, vous pouvez « Contacter le détenteur » pour une question.',
    };
  }
  if (isAvailable) return null;
  return {
    title: "En file d'attente",
    text: "Tous les exemplaires sont empruntés. Tap « Rejoindre la file d'attente » pour être notifié quand un exemplaire se libère. Vous pouvez aussi « Contacter le détenteur » pour une question.",
  };
}

/** What the member can do next with this title, in words. */
export function ActionGuide(props: Props) {
  const next = guide(props);
  return next && <Notice tone="gold" icon="compass" {...next} />;
}
