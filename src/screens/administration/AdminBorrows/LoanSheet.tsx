import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { AdminBorrowRow } from '../../../api/adminBorrows';
import { CoverImage } from '../../../components/book/CoverImage';
import { TitleAndAuthor } from '../../../components/book/TitleAndAuthor';
import { Button } from '../../../components/buttons/Button';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { FactRow } from '../../../components/texts/FactRow';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useNextStep } from '../../../hooks/useNextStep';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { ForceCloseSheet } from './ForceCloseSheet';
import { LoanBlock } from './LoanBlock';
import {
  authorOf,
  borrowerOf,
  extensionsOf,
  fullDate,
  holderOf,
  isExtendableBorrow,
  isExtendedOut,
  isHandedOver,
  isOverdue,
  isReturning,
  MAX_ADMIN_EXTENSIONS,
  timeLeft,
  titleOf,
  type Person,
} from './loanFacts';
import { PersonBlock } from './PersonBlock';
import { useForcedClosing } from './useForcedClosing';
import { WaitingLine } from './WaitingLine';

interface Props {
  loan: AdminBorrowRow | null;
  onClose: () => void;
  /** Both open another sheet once this one has closed. */
  onExtend: (loan: AdminBorrowRow) => void;
  onTransfer: (loan: AdminBorrowRow) => void;
  onChange: (loan: AdminBorrowRow) => void;
}

export function LoanSheet({ loan: opened, onClose, onExtend, onTransfer, onChange }: Props) {
  const navigation = useNavigation();
  const isSuper = useAuth().user?.role === 'super_admin';
  const isInFront = useIsInFront();
  const { leaveFor, start } = useNextStep(onClose);
  const closing = useForcedClosing(opened, leaveFor);
  const loan = useLastKnown(opened);

  const showOnMap = ({ name, address, position }: Person) => {
    const [focusLat, focusLng] = position ?? [];
    const focus = {
      focusLat,
      focusLng,
      focusLabel: name || 'Emprunteur',
      focusSub: address || undefined,
    };
    leaveFor(() => navigation.navigate('Map', focus));
  };
  const block = (label: string, person: Person) => (
    <PersonBlock label={label} person={person} onShowOnMap={() => showOnMap(person)} />
  );
  return (
    <BottomSheet
      visible={!!opened}
      title="Détail de l'emprunt"
      closeLabel="Fermer le détail"
      maxHeight="100%"
      // `ForceCloseSheet` asks about its note itself, but is not mounted while another page is in front.
      isEdited={closing.sheet.isOpen && !!closing.sheet.entries.note.trim() && !isInFront}
      onClose={onClose}
      onClosed={start}
      footer={
        loan && (
          <>
            <Extending
              loan={loan}
              canClose={isSuper}
              onExtend={() => leaveFor(() => onExtend(loan))}
            />
            {isSuper && (
              <View style={layout.columns}>
                <Button
                  look="dangerOutline"
                  label={closing.label}
                  accessibilityLabel={`Forcer la fermeture de l'emprunt de ${titleOf(loan)}`}
                  disabled={closing.isClosing}
                  onPress={closing.begin}
                  style={layout.fill}
                />
                <Button
                  look="outline"
                  label="Forcer le transfert"
                  accessibilityLabel={`Forcer le transfert de l'emprunt de ${titleOf(loan)}`}
                  disabled={closing.isClosing}
                  onPress={() => leaveFor(() => onTransfer(loan))}
                  style={layout.fill}
                />
              </View>
            )}
            {/* A fixed text: the app's own version does not change it. */}
            <Text style={styles.version}>UI v2.4.49</Text>
          </>
        )
      }
    >
      {loan && (
        <>
          <View style={styles.book}>
            <CoverImage
              cover={loan}
              accessibilityLabel={`Couverture de ${titleOf(loan)}`}
              style={styles.cover}
            />
            <View style={styles.texts}>
              <TitleAndAuthor look="heading" title={titleOf(loan)} author={authorOf(loan)} />
              <StatusBadge
                size="md"
                label={timeLeft(loan)}
                variant={isOverdue(loan) ? 'red' : 'gold'}
              />
            </View>
          </View>
          {isHandedOver(loan) ? (
            block('Emprunteur actuel (détenteur)', borrowerOf(loan))
          ) : (
            <>
              {block('Emprunteur', borrowerOf(loan))}
              {block('Détenteur actuel', holderOf(loan))}
            </>
          )}
          <Dates loan={loan} />
          <WaitingLine loan={loan} canEject={isSuper} onChange={onChange} />
          <ForceCloseSheet loan={loan} {...closing.sheet} />
        </>
      )}
    </BottomSheet>
  );
}

function Dates({ loan }: { loan: AdminBorrowRow }) {
  const dates = [
    { label: 'Emprunté le', date: fullDate(loan.accepted_at), isLate: false },
    { label: 'À rendre le', date: fullDate(loan.due_date), isLate: isOverdue(loan) },
  ];
  const count = extensionsOf(loan);
  return (
    <LoanBlock title="Dates">
      {dates.map(({ label, date, isLate }) => (
        <FactRow
          key={label}
          label={label}
          value={date}
          valueStyle={isLate && { color: Colors.red }}
        />
      ))}
      {count > 0 && (
        <Notice
          tone="gold"
          icon="clock"
          text={`Prolongé par admin : +${loan.admin_extended_days ?? 0}j (${count}/${MAX_ADMIN_EXTENSIONS})`}
        />
      )}
    </LoanBlock>
  );
}

interface ExtendingProps {
  loan: AdminBorrowRow;
  canClose: boolean;
  onExtend: () => void;
}

function Extending({ loan, canClose, onExtend }: ExtendingProps) {
  if (isExtendableBorrow(loan)) {
    const isOut = isExtendedOut(loan);
    return (
      <Button
        icon="clock"
        look={isOut ? 'outline' : 'gold'}
        label={isOut ? 'Prolongation max atteinte' : 'Prolonger'}
        accessibilityLabel={`Prolonger l'emprunt de ${titleOf(loan)}`}
        disabled={isOut}
        onPress={onExtend}
      />
    );
  }
  return isReturning(loan) ? (
    <Notice
      tone="info"
      icon="info"
      text={`Retour en cours — le QR de retour est actif pendant 24 h. La prolongation redeviendra possible après son expiration${canClose ? ' ; en cas de litige, utilisez « Forcer la fermeture »' : ''}.`}
      accessibilityLabel="Retour en cours — prolongation impossible tant que le QR de retour est actif (24 heures)"
    />
  ) : (
    <Notice
      tone="info"
      icon="info"
      text="Prolongation disponible uniquement pour un emprunt remis (actif, en retard ou en grâce relais)."
      accessibilityLabel="Prolongation impossible — emprunt non remis"
    />
  );
}

const styles = themedStyles(() => ({
  book: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 72, height: 102, borderRadius: 6 },
  texts: { flex: 1, gap: 6 },
  version: { ...texts.fine, color: Colors.textFaint, fontSize: 10, textAlign: 'center' },
}));
