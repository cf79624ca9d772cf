import { View } from 'react-native';

import { adminBorrows, type AdminBorrowRow } from '../../../api/adminBorrows';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Chip } from '../../../components/inputs/Chip';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { Notice } from '../../../components/notices/Notice';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useStillOpen } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { DAY } from '../../../utils/durations';
import { AboutLoan, NoteField } from './AboutLoan';
import { extensionsOf, fullDate, MAX_ADMIN_EXTENSIONS, titleOf } from './loanFacts';

const PROPOSED = [7, 14, 21, 30];
const MOST_DAYS = 60;

interface Props {
  loan: AdminBorrowRow | null;
  onClose: () => void;
}

export function ExtensionSheet({ loan, onClose }: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isStillOpen = useStillOpen(loan?.borrow_uuid ?? null);
  const [{ days, reason }, change, about] = useSheetForm(loan, () => ({ days: '', reason: '' }));
  const count = parseInt(days, 10);
  const isSending = isBusy();

  const extend = async () => {
    if (!loan) return;
    const answer = await send(() => adminBorrows.extend(loan, count, reason), {
      refusal: t('admin.common.error'),
      failure: { cut: t('admin.common.networkError'), fault: t('admin.common.networkError') },
    });
    if (!answer) return;
    showToast(answer.message || `Emprunt prolongé de ${counted(count, 'jour')}.`);
    if (isStillOpen()) onClose();
  };
  const confirm = () => {
    if (!loan) return;
    if (!(count >= 1 && count <= MOST_DAYS)) {
      showToast(`Entrez un nombre de jours entre 1 et ${MOST_DAYS}.`, 'error');
      return;
    }
    ask(
      t('admin.common.confirm'),
      `Prolonger l'emprunt de "${titleOf(loan)}" de ${counted(count, 'jour')} pour ${loan.member_name || '—'} ?`,
      { no: t('admin.common.cancel'), yes: t('admin.common.confirm'), onYes: extend, by: 'phone' },
    );
  };

  const due = Date.parse(about?.due_date ?? '') + count * DAY;
  return (
    <FormSheet
      visible={!!loan}
      title="Prolonger l'emprunt"
      confirm={{
        icon: 'check',
        label: t('admin.common.confirm'),
        busyLabel: t('admin.common.loading'),
        disabled: !days,
        loading: isSending,
        onPress: confirm,
        cancelLabel: t('admin.common.cancel'),
      }}
      onClose={onClose}
    >
      {about && (
        <>
          <AboutLoan loan={about} />
          <View style={layout.stack}>
            <Notice
              tone="gold"
              icon="clock"
              text={`Prolongations utilisées : ${extensionsOf(about)}/${MAX_ADMIN_EXTENSIONS}`}
            />
            <ProgressBar
              percent={(100 * extensionsOf(about)) / MAX_ADMIN_EXTENSIONS}
              height={4}
              trackColor={Colors.goldBorder}
            />
          </View>
          <View style={layout.stack}>
            <FieldLabel>Nombre de jours à ajouter</FieldLabel>
            <View style={layout.columns}>
              {PROPOSED.map((proposed) => (
                <Chip
                  key={proposed}
                  label={`+${proposed}j`}
                  accessibilityLabel={`Ajouter ${proposed} jours`}
                  active={days === String(proposed)}
                  disabled={isSending}
                  onPress={() => change({ days: String(proposed) })}
                  style={styles.chip}
                />
              ))}
            </View>
            <Input
              placeholder={`Ou saisir un nombre de jours (1-${MOST_DAYS})`}
              keyboardType="number-pad"
              value={days}
              editable={!isSending}
              onChangeText={(text) => change({ days: text })}
              style={layout.field}
            />
          </View>
          <NoteField
            label="Raison (optionnel)"
            placeholder="Ex : problème de transport, accord exceptionnel…"
            value={reason}
            isLocked={isSending}
            onChange={(text) => change({ reason: text })}
          />
          {count > 0 && !Number.isNaN(due) && (
            <Notice
              tone="green"
              icon="check-circle"
              text={`Nouvelle date de retour : ${fullDate(due)}`}
            />
          )}
        </>
      )}
    </FormSheet>
  );
}

const styles = themedStyles(() => ({
  chip: { flex: 1, paddingHorizontal: 4 },
}));
