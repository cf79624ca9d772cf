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
    update_setting: look('Modification paramètre', 'edit-3', 'orange'),
    enable_setting: look('Activation fonctionnalité', 'check-circle', 'green'),
    disable_setting: look('Désactivation fonctionnalité', 'x-circle', 'red'),
    certify_member: look('Certificat de résidence validé', 'check-circle', 'green'),
    refuse_certificate_member: look('Certificat de résidence refusé', 'x-circle', 'red'),
    promote_relay: look('Promotion membre relais', 'user-check', 'gold'),
    demote_relay: look('Retrait membre relais', 'user-x', 'red'),
    promote_contributor: look('Promotion contributeur', 'user-check', 'gold'),
    demote_contributor: look('Retrait contributeur', 'user-x', 'red'),
    close_borrow: look('Clôture emprunt', 'check-circle', 'blue'),
    transfer_borrow: look('Transfert emprunt', 'send', 'blue'),
    reassign_borrow: look('Réattribution emprunt', 'refresh-cw', 'orange'),
    eject_borrow: look("Retrait de la file d'attente", 'user-x', 'red'),
    note_borrow: look('Note sur un emprunt', 'edit-3', 'blue'),
    transfer_batch: look('Envoi de livres', 'send', 'blue'),
    cancel_batch: look('Annulation envoi de livres', 'x-circle', 'red'),
    review_delete: look('Suppression revue', 'trash-2', 'red'),
    comment_delete: look('Suppression commentaire', 'trash-2', 'red'),
    game_create: look('Création jeu', 'award', 'green'),
    game_update: look('Modification jeu', 'edit-3', 'orange'),
    game_delete: look('Suppression jeu', 'trash-2', 'red'),
    game_publish: look('Publication jeu', 'check-circle', 'green'),
    game_unpublish: look('Retrait jeu', 'archive', 'orange'),
    game_rewards: look('Récompenses modifiées', 'award', 'orange'),
    badge_create: look('Création badge', 'award', 'green'),
    badge_update: look('Modification badge', 'edit-3', 'orange'),
    badge_delete: look('Suppression badge', 'trash-2', 'red'),
    xp_rule_create: look('Création règle XP', 'award', 'green'),
    xp_rule_update: look('Modification règle XP', 'edit-3', 'orange'),
    xp_rule_delete: look('Suppression règle XP', 'trash-2', 'red'),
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
