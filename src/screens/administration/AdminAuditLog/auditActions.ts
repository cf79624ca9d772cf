import type { IconName } from '../../../theme/iconName';
import type { Colors } from '../../../theme/tokens';

interface ActionLook {
  label: string;
  icon: IconName;
  color: keyof typeof Colors;
}

const look = (label: string, icon: IconName, color: keyof typeof Colors): ActionLook => ({
  label,
  icon,
  color,
});

// A Map, since a key sent by the service may be the name of an object's own method.
const AUDIT_ACTIONS = new Map<string, ActionLook>(
  Object.entries({
    view_secret: look('Consultation secret', 'eye', 'blue'),
    update_secret: look('Modification secret', 'edit-3', 'orange'),
    rotate_key: look('Rotation clé', 'refresh-cw', 'orange'),
    reset_setting: look('Réinit paramètre', 'rotate-ccw', 'red'),
    approve_member: look('Approbation membre', 'user-check', 'green'),
    reject_member: look('Rejet membre', 'user-x', 'red'),
    suspend_member: look('Suspension membre', 'user-x', 'red'),
    reactivate_member: look('Réactivation membre', 'user-check', 'green'),
    promote_admin: look('Promotion admin', 'shield', 'gold'),
    demote_admin: look('Rétrogradation admin', 'shield-off', 'red'),
    extend_borrow: look('Prolongation emprunt', 'clock', 'blue'),
    create_depot: look('Création dépôt', 'map-pin', 'green'),
    update_depot: look('Modification dépôt', 'edit-3', 'orange'),
    deactivate_depot: look('Désactivation dépôt', 'map-pin', 'red'),
    event_create: look('Création événement', 'calendar-plus', 'green'),
    event_update: look('Modification événement', 'edit-3', 'orange'),
    event_delete: look('Suppression événement', 'calendar-x', 'red'),
    book_create: look('Création livre', 'book-open', 'green'),
    book_update: look('Modification livre', 'edit-3', 'orange'),
    book_withdraw: look('Retrait livre', 'archive', 'blue'),
    book_reinstate: look('Réintégration livre', 'rotate-ccw', 'green'),
    catalog_request_approve: look('Approbation demande catalogue', 'check-circle', 'green'),
    catalog_request_reject: look('Rejet demande catalogue', 'x-circle', 'red'),
    inventory_session_finalize: look('Finalisation inventaire', 'check-circle', 'blue'),
    reminder_send: look('Envoi rappel', 'send', 'blue'),
  }),
);

export const actionLook = (action?: string | null): ActionLook =>
  AUDIT_ACTIONS.get(action ?? '') ?? look(action || 'default', 'activity', 'gold');

export const AUDIT_FILTERS = [
  { key: 'all', label: 'Tout', icon: 'list' },
  { key: 'secrets', label: 'Secrets', icon: 'lock' },
  { key: 'members', label: 'Membres', icon: 'users' },
  { key: 'borrows', label: 'Emprunts', icon: 'book-open' },
  { key: 'depots', label: 'Dépôts', icon: 'map-pin' },
  { key: 'logins', label: 'Connexions', icon: 'log-in' },
].map((filter) => ({ ...filter, accessibilityLabel: `Filtrer par ${filter.label}` }));
