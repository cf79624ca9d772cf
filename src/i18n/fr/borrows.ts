export const borrows = {
  'borrows.title': 'Mes livres',
  'borrows.subsection_reservations': 'Réservations en file',
  'borrows.confirm': "Confirmer l'emprunt",
  'borrows.cancel': 'Annuler',
  'borrows.lent_by': 'Prêté par',
  'borrows.owner_label': 'Propriétaire',
  'borrows.days': '{n}j',
  // Under a number of days.
  'borrows.days_remaining': 'restants',
  'borrows.days_late': 'de retard',
  'borrows.relay': 'relais',
  'borrows.file_label': 'file',
  'borrows.grace_period': 'Délai de grâce — déposez avant le',
  'borrows.retroactive_loan': 'Prêt rétroactif — déclaré a posteriori',
  'borrows.relay_pickup': 'Ce livre est disponible dans un point relais — récupérez-le directement',
  'borrows.withdraw_lost': 'Perdu',
  'borrows.withdraw_damaged': 'Abîmé',
  'borrows.withdrawn': 'Retiré',
  'borrows.offline': 'Hors-ligne',
  'borrows.queue_first_note':
    'Vous êtes en tête de file — vous serez notifié dès que le livre est disponible.',
  // Read together: "2 membres devant vous dans la file".
  'borrows.queue_pos_note': 'devant vous dans la file',
  'borrows.queue_member': 'membre',
  'borrows.queue_members': 'membres',
  'borrows.its_your_turn': "C'est votre tour !",
  // Right after a number of hours.
  'borrows.hours_to_confirm': 'h pour confirmer',
  'borrows.expired': 'Délai expiré',
  'borrows.reserved_on': 'Réservé le',
  'borrows.status_waiting': 'En attente',
  'borrows.status_confirmed': 'Confirmée',
  'borrows.status_cancelled': 'Annulée',
  'borrows.status_expired': 'Expirée',
  'borrows.status_converted': 'Convertie',
  'borrows.status_processing': 'En traitement',
  'borrows.incomingTitle': 'Demandes reçues',
  'borrows.incomingSince': 'depuis {n} j',
  'borrows.qrHandoverBtn': 'QR de remise',
  'borrows.notRightNow': 'Pas en ce moment',
  'borrows.adminFollowBadge': "Suivi par l'admin",
  'borrows.incomingTransmittedHint':
    "Transmise à l'admin — vous pouvez toujours remettre le livre via QR",
  'borrows.borrowerFollowHint':
    "L'administrateur cherche une solution — votre place est conservée.",
  'borrows.relay_avail_btn': 'Relais disponibles à une date',

  'borrows.err_paused':
    "Les nouveaux emprunts sont temporairement suspendus par l'administration. Veuillez réessayer plus tard.",
  'borrows.err_paused_with_reason':
    "Les nouveaux emprunts sont temporairement suspendus par l'administration. Raison : {reason}.",
  'borrows.err_quota_reached':
    "Quota d'emprunts atteint. Retournez un livre avant d'en emprunter un nouveau.",
  'borrows.err_already_requested': 'Vous avez déjà une demande active pour ce livre.',
  'borrows.err_copy_not_found': 'Exemplaire introuvable. Rafraîchissez la liste et réessayez.',
  'borrows.err_copy_unavailable': "Cet exemplaire n'est plus disponible. Choisissez-en un autre.",
  'borrows.err_copy_withdrawn': 'Cet exemplaire a été retiré. Choisissez-en un autre.',
  'borrows.err_no_holder': 'Aucun détenteur défini pour ce livre. Contactez un administrateur.',
  'borrows.err_book_unavailable': 'Aucun exemplaire disponible pour ce livre.',
  'borrows.err_generic': 'Une erreur est survenue. Veuillez réessayer.',

  // One sentence in four pieces, the first and the third in bold.
  'borrows.unavailableBody1': '{firstName} ne perd pas sa place',
  'borrows.unavailableBody2': ' : sa demande reste active et ',
  'borrows.unavailableBody3': "l'administrateur prend le relais",
  'borrows.unavailableBody4': ' pour trouver une solution.',
  'borrows.unavailableMotifLabel': 'Motif (facultatif)',
  'borrows.unavailableMotif1': 'Livre indisponible',
  'borrows.unavailableMotif2': 'Remise impossible en ce moment',
  'borrows.unavailableMotif3': "Je préfère le garder pour l'instant",
  'borrows.unavailableSubmit': "Transmettre à l'admin",
  'borrows.unavailableSuccess': 'Transmise — la demande reste active.',

  'borrows.relay_avail_title': 'Relais disponibles à une date',
  'borrows.relay_avail_for': 'Pour « {title} »',
  'borrows.relay_avail_hint':
    'Indicatif : le QR de retour reste valable 24 h, quelle que soit la date choisie.',
  'borrows.relay_avail_when': 'Je voudrais le rendre…',
  'borrows.relay_avail_today': "Aujourd'hui",
  'borrows.relay_avail_tomorrow': 'Demain',
  'borrows.relay_avail_hour': 'Heure de retour souhaitée',
  'borrows.relay_avail_hour_hint': "Saisissez l'heure au format HH:MM",
  'borrows.relay_avail_hour_placeholder': 'HH:MM',
  'borrows.relay_avail_open_only': 'Ouverts uniquement',
  'borrows.relay_avail_open_all': 'Afficher tous les relais',
  'borrows.relay_avail_search': 'Nom, quartier…',
  'borrows.relay_avail_search_label': 'Rechercher un relais',
  'borrows.relay_avail_clear': 'Effacer la recherche',
  // {shownPlural} and {openPlural} are empty for 1, "s" otherwise. Languages without this ending leave them out.
  'borrows.relay_avail_count':
    '{shown} relai{shownPlural} affiché{shownPlural} · {open} ouvert{openPlural} à {time}',
  'borrows.relay_avail_loading': 'Chargement des relais…',
  'borrows.relay_avail_refreshing': 'Actualisation…',
  'borrows.relay_avail_cached': 'Dernier annuaire en cache ({error})',
  'borrows.relay_avail_error': 'Annuaire des relais indisponible.',
  'borrows.relay_avail_retry': 'Réessayer',
  'borrows.relay_avail_empty_open':
    'Aucun relais ouvert à ce créneau. Essayez une autre heure, ou décochez « Ouverts uniquement ».',
  'borrows.relay_avail_empty_search': 'Aucun relais ne correspond à cette recherche.',
  'borrows.relay_avail_status_open': 'Ouvert',
  'borrows.relay_avail_status_closed': 'Fermé',
  'borrows.relay_avail_status_rdv': 'Sur RDV',
  'borrows.relay_avail_status_unknown': 'Horaires NC',
  'borrows.relay_avail_opens_at': 'Ouvre {when}',
  'borrows.relay_avail_rdv_hint': 'Disponible sur rendez-vous — convenez d’un créneau par message.',
  'borrows.relay_avail_return_here': 'Rendre ici',
  'borrows.relay_avail_depot': 'Point Relais',
  'borrows.relay_avail_member': 'Membre Relais',
  'borrows.relay_avail_legend':
    'Ouvert : plage horaire en cours · Fermé : « Ouvre … » indique la prochaine ouverture · Sur RDV : convenez d’un créneau · Horaires NC : non renseignés.',

  'borrows.return_sheet_title': 'Retourner le livre',
  'borrows.return_sheet_pending_banner':
    'Retour déjà initié : un QR est actif 24 h. Choisir la même destination le ré-affiche ; une autre destination le remplace (l’ancien QR est annulé).',
  'borrows.return_sheet_count':
    '{shown} destination{shownPlural} · {returnable} éligible{retPlural} au retour · {open} ouverte{openPlural} à {time}',
  'borrows.return_sheet_generating': 'Génération du QR de retour…',
  'borrows.return_sheet_no_manager':
    'Sans responsable joignable — ce dépôt n’accepte pas les QR de retour.',
  'borrows.return_sheet_row_hint':
    'Sélectionne cette destination, puis génère le QR avec le bouton en bas.',
  'borrows.return_sheet_generate': 'Générer le QR de retour',
  'borrows.return_sheet_generate_none': 'Choisir une destination',
  'borrows.return_sheet_generate_hint': 'Le QR généré est valable 24 h.',
  'borrows.return_sheet_seat_sub': 'Retour au siège de l’organisation',
  'borrows.return_sheet_mr_title': 'Membre relais — clôture sans QR',
  'borrows.return_sheet_self': 'Chez moi',
  'borrows.return_sheet_self_sub':
    'Remettre en stock dans votre point relais — action immédiate, annulable 5 min.',
  'borrows.return_sheet_self_keep': 'Je le garde',
  'borrows.return_sheet_self_keep_sub': 'Clôturer et devenir détenteur de l’exemplaire.',
  'borrows.return_sheet_self_keep_blocked':
    'Indisponible : {count} membre(s) attendent ce livre — il doit circuler.',
  'borrows.return_sheet_unavailable': 'indisponible',
  'borrows.return_sheet_manager': 'Responsable : {name}',
  'borrows.return_sheet_message': 'Message',
  'borrows.return_sheet_call': 'Appeler',
  'borrows.return_sheet_call_a11y': 'Appeler {name} au {phone}',
  'borrows.return_sheet_message_a11y': 'Contacter {name} par message',
  // The blank at the end leaves room to type on.
  'borrows.return_sheet_prefill': 'Bonjour {name}, au sujet du retour du livre « {title} ». ',
};
