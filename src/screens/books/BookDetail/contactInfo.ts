import { parseJson } from '../../../api/client/parseJson';
import { places } from '../../../api/places';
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
}

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const textIn = (value: unknown) => (value ? String(value) : '');

/** The service gives opening hours as a list of days or as a record by day. Null for anything else. */
export function hoursLine(hours: unknown): string | null {
  const value = typeof hours === 'string' ? parseJson(hours) : hours;
  if (!isRecord(value)) return null;
  const days: [day: string, hours: string][] = Array.isArray(value)
    ? value.filter(isRecord).map((item) => [textIn(item.day), textIn(item.hours || item.opening)])
    : Object.entries(value).map(([day, span]) => [
        day,
        isRecord(span) ? `${textIn(span.open)}-${textIn(span.close)}` : textIn(span),
      ]);
  return days.map(([day, span]) => `${day}: ${span}`).join(', ') || null;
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
    openingHours: hoursLine(depot.opening_hours),
    description:
      'Pour récupérer ce livre en point relais, contactez le membre relais gérant ce dépôt via les coordonnées ci-dessous.',
  };
}

export function contactInfo(holder: ContactableHolder): Promise<ContactInfo> {
  const isHeadOffice = holder.contactType === 'org';
  return (isHeadOffice ? headOffice() : relayPoint(holder)).catch(() => ({
    label: holder.name || 'Détenteur',
    description: 'Impossible de charger les coordonnées. Vérifiez votre connexion et réessayez.',
  }));
}
