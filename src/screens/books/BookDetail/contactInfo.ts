import { places } from '../../../api/places';
import { unwrapHoursText } from '../../../utils/openingHours';
import { addressLine } from '../../../utils/positions';
import type { ContactableHolder } from './contactableHolders';

export interface ContactInfo {
  label: string;
  description: string;
  email?: string | null;
  phone?: string | null;
  whatsapp?: string | null;
  address?: string | null;
  openingHours?: string | null;
  /** No answer came: nobody knows whether there are details. */
  isUnanswered?: true;
}

async function headOffice(): Promise<ContactInfo> {
  const { data } = await places.organization();
  return {
    label: 'Tezi Varandel (équipe)',
    email: data?.email,
    phone: data?.phone,
    whatsapp: data?.whatsapp,
    address: data?.address,
    description:
      "Pour contacter l'équipe Tezi Varandel au sujet de ce livre (exemplaire au siège), utilisez les coordonnées ci-dessous.",
  };
}

async function relayPoint({ depotId, depotName }: ContactableHolder): Promise<ContactInfo> {
  const { data } = await places.depots();
  const depot = data?.find(({ id }) => id === depotId);
  if (!depot) {
    return {
      label: depotName || 'Point relais',
      description: 'Coordonnées du point relais introuvables. Réessayez plus tard.',
    };
  }
  return {
    label: `Point relais : ${depot.name || depotName || ''}`,
    phone: depot.phone,
    address: addressLine(depot),
    openingHours: unwrapHoursText(depot.opening_hours),
    description:
      'Pour récupérer ce livre en point relais, contactez le membre relais gérant ce dépôt via les coordonnées ci-dessous.',
  };
}

export function contactInfo(holder: ContactableHolder): Promise<ContactInfo> {
  const isHeadOffice = holder.contactType === 'org';
  return (isHeadOffice ? headOffice() : relayPoint(holder)).catch(() => ({
    label: holder.name || 'Détenteur',
    description: 'Impossible de charger les coordonnées. Vérifiez votre connexion et réessayez.',
    isUnanswered: true,
  }));
}
