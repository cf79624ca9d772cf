import type { FocusPopup } from '../messages';
import type { PopupContent } from './popupContent';

/** What the popup of a place shown on request says. Kinds that nobody knows have none. */
export function describeFocus(popup: FocusPopup): PopupContent | null {
  const lines = popup.sub ? [popup.sub] : [];
  switch (popup.kind) {
    case 'book': {
      const { id, copyId, title } = popup;
      return {
        icon: 'book-open',
        title,
        lines,
        button: {
          label: 'Voir ›',
          message: { a: 'nav', type: 'book', id, ...(copyId && { copyId }) },
        },
      };
    }
    case 'member':
    case 'depot': {
      const { kind, id, name } = popup;
      const label = kind === 'depot' ? 'Voir les livres ›' : 'Voir ›';
      return { icon: 'package', title: name, lines, button: { label, message: { a: 'nav', type: kind, id } } };
    }
    case 'event':
      return { icon: 'calendar', title: popup.name || 'Événement', lines };
    default:
      return null;
  }
}
