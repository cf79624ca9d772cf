import { ScrollView, Text } from 'react-native';

import type { AdminBorrowRow, Destination } from '../../../api/adminBorrows';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Notice } from '../../../components/notices/Notice';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { AboutLoan, NoteField } from './AboutLoan';
import { isHandedOver } from './loanFacts';
import type { Destinations } from './useDestinations';
import type { ClosingEntries } from './useForcedClosing';

interface Props {
  loan: AdminBorrowRow;
  isOpen: boolean;
  offered: Destinations | null;
  entries: ClosingEntries;
  onEnter: (changes: Partial<ClosingEntries>) => void;
  isClosing: boolean;
  onConfirm: () => unknown;
  onClose: () => void;
  onClosed: () => void;
}

export function ForceCloseSheet({ loan, offered, entries, onEnter, isClosing, ...sheet }: Props) {
  const { chosen, note } = entries;
  const { depots = [], members = [] } = offered ?? {};
  const choose = (next: Destination) => onEnter({ chosen: next });
  const depot = depots.find(({ id }) => id === chosen?.depotId);
  const isFormer = !!chosen && !chosen.depotId && !chosen.destinationMemberUuid;
  const { lender_name: lender } = loan;
  return (
    <FormSheet
      visible={sheet.isOpen}
      title="Forcer la fermeture"
      confirm={{
        look: 'danger',
        icon: 'alert-triangle',
        label: 'Confirmer la fermeture',
        busyLabel: 'Fermeture en cours…',
        disabled: !chosen,
        loading: isClosing,
        onPress: sheet.onConfirm,
      }}
      isEdited={!!note.trim()}
      onClose={sheet.onClose}
      onClosed={sheet.onClosed}
    >
      <AboutLoan loan={loan} />
      <Notice tone="gold" icon="alert-triangle" text={warningFor(loan)} />
      <FieldLabel>Destination de l&apos;exemplaire</FieldLabel>
      <ChoiceRow
        icon="corner-up-left"
        title="Aucun — rendre à l'ancien détenteur"
        detail={
          lender
            ? `${lender} (détenteur au moment de la demande)`
            : 'Détenteur au moment de la demande'
        }
        accessibilityLabel="Ne pas assigner de Point Relais, rendre à l'ancien détenteur"
        isChosen={isFormer}
        disabled={isClosing}
        onPress={() => choose({})}
      />
      {depots.length > 0 ? (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
          {depots.map(({ id, name, city, manager_name: manager }) => (
            <ChoiceRow
              key={id}
              look="plain"
              icon="map-pin"
              title={name}
              detail={
                manager
                  ? `Responsable : ${manager}${city ? ` · ${city}` : ''}`
                  : `${city ? `${city} · ` : ''}Sans responsable rattaché`
              }
              accessibilityLabel={`Sélectionner ${name}, ${manager ? `responsable ${manager}` : 'sans responsable'}`}
              isChosen={chosen?.depotId === id}
              disabled={isClosing}
              onPress={() => choose({ depotId: id })}
            />
          ))}
        </ScrollView>
      ) : (
        <Text style={texts.small}>
          Aucun Point Relais actif — l&apos;exemplaire sera rendu à l&apos;ancien détenteur.
        </Text>
      )}
      {depot && !depot.manager_name && (
        <Notice
          tone="red"
          icon="alert-triangle"
          text="Ce Point Relais n'a pas de responsable rattaché : personne ne sera notifié de l'arrivée du livre. N'assignez ce relais QUE si l'exemplaire y sera réellement déposé."
        />
      )}
      <FieldLabel>Ou un membre relais (détenteur direct)</FieldLabel>
      {members.length > 0 ? (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
          {members.map(({ uuid, member_name, name = member_name, city, relay_depot_name: at }) => {
            const detail = [at && `Relais : ${at}`, city].filter(Boolean).join(' · ');
            return (
              <ChoiceRow
                key={uuid}
                look="plain"
                icon="user"
                title={name ?? ''}
                detail={detail || 'Membre relais actif'}
                accessibilityLabel={`Sélectionner le membre relais ${name}${detail && `, ${detail}`}`}
                isChosen={chosen?.destinationMemberUuid === uuid}
                disabled={isClosing}
                onPress={() => choose({ destinationMemberUuid: uuid })}
              />
            );
          })}
        </ScrollView>
      ) : (
        <Text style={texts.small}>Aucun membre relais actif.</Text>
      )}
      <NoteField
        placeholder="Raison de la fermeture (audit)…"
        value={note}
        isLocked={isClosing}
        onChange={(text) => onEnter({ note: text })}
      />
    </FormSheet>
  );
}

function warningFor(loan: AdminBorrowRow): string {
  const { member_name: borrower, lender_name: lender } = loan;
  if (isHandedOver(loan)) {
    return `L'exemplaire est actuellement chez ${borrower || "l'emprunteur·se"} (emprunteur·se). La fermeture clôture l'emprunt — choisissez ci-dessous où l'exemplaire sera ENREGISTRÉ.`;
  }
  const holder = lender ? ` (détenteur : ${lender})` : '';
  return `Le livre n'a jamais été remis à l'emprunteur·se. La fermeture annule la demande${holder}.`;
}

const styles = themedStyles(() => ({
  list: {
    flexGrow: 0,
    maxHeight: 200,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
}));
