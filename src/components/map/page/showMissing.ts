import { element } from './popupContent';

export function showMissing(): void {
  const notice = element('div', 'missing');
  notice.append(element('strong', '', 'Carte indisponible'), "Leaflet n'a pas pu s'initialiser.");
  document.body.append(notice);
}
