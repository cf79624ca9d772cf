/** What the association can decide, in the order in which it is read. */
export const SETTINGS_GROUPS = [
  {
    title: 'Emprunts',
    keys: ['borrow_limit', 'borrow_duration_default', 'borrow_duration_min', 'borrow_duration_max'],
  },
  { title: 'Prolongations', keys: ['max_extensions_borrower', 'max_extensions_admin'] },
  {
    title: 'Relais & Réservations',
    keys: ['relay_grace_days', 'reservation_confirm_hours', 'reminder_days_before'],
  },
  { title: 'QR Codes', keys: ['qr_handover_hours', 'qr_return_hours', 'qr_relay_hours'] },
  {
    title: 'Transferts en lot',
    keys: [
      'transfer_delay_urbain',
      'transfer_delay_regional',
      'transfer_delay_interregional',
      'transfer_delay_national',
    ],
  },
];
