import { Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/client/errors';
import { followUp, type SuiviDecision, type SuiviRow } from '../../../api/followUp';
import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useStillOpen } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { depotOf } from './RequestCard';

const MOST_CHARACTERS = 500;

const WORDS = {
  reassign: { title: 'suivi.reassignTitle', confirm: 'suivi.actionReassign' },
  close: { title: 'suivi.closeTitle', confirm: 'suivi.closeConfirm' },
  note: { title: 'suivi.noteTitle', confirm: 'suivi.noteConfirm' },
} as const;

export interface Decision {
  kind: SuiviDecision;
  row: SuiviRow;
}

interface Props {
  decision: Decision | null;
  onClose: () => void;
}

export function RequestDecision({ decision, onClose }: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const [isSending, run] = useBusy();
  const [{ note, error }, change, shown] = useSheetForm(decision, () => ({ note: '', error: '' }));
  const { kind = 'note', row } = shown ?? {};
  const isStillOpen = useStillOpen(decision && `${kind} ${row?.borrowUuid}`);

  const fail = (message: string) => change({ error: message });
  const submit = () =>
    run(async () => {
      const text = note.trim();
      if (!row?.borrowUuid) return;
      if (kind === 'note' && !text) return fail(t('suivi.noteRequired'));
      if (text.length > MOST_CHARACTERS) return fail(t('suivi.noteTooLong'));
      fail('');
      const { success, message } = await followUp
        .decide(row.borrowUuid, kind, text)
        .catch((cause: unknown) => ({ success: false, message: apiErrorMessage(cause) }));
      const news = message || t(success ? 'suivi.actionDone' : 'suivi.actionError');
      showToast(news, success ? 'success' : 'error');
      if (!isStillOpen()) return;
      if (success) onClose();
      else fail(news);
    });

  const { title, confirm } = WORDS[kind];
  return (
    <FormSheet
      visible={!!decision}
      title={t(title)}
      confirm={{
        label: t(confirm),
        loading: isSending,
        onPress: submit,
        cancelLabel: t('suivi.cancel'),
      }}
      onClose={onClose}
    >
      {row && (
        <View style={layout.stack}>
          <About row={row} />
          <Explanation kind={kind} row={row} />
          <Input
            label={t(kind === 'note' ? 'suivi.noteRequiredField' : 'suivi.noteOptional')}
            placeholder={t('suivi.notePlaceholder')}
            multiline
            numberOfLines={4}
            maxLength={MOST_CHARACTERS}
            value={note}
            editable={!isSending}
            onChangeText={(text) => change({ note: text })}
            inputStyle={styles.note}
            style={styles.field}
          />
          <Text style={[texts.fine, styles.counter]}>
            {t('suivi.noteCounter', { n: note.length })}
          </Text>
          {error ? (
            <Text role="alert" aria-live="assertive" style={texts.error}>
              {error}
            </Text>
          ) : null}
        </View>
      )}
    </FormSheet>
  );
}

function About({ row }: { row: SuiviRow }) {
  const { t } = useLanguage();
  const { book, borrower, holder, ageDays } = row;
  const age = ageDays === null ? '—' : t('suivi.ageDays', { n: ageDays });
  return (
    <>
      <ShortText lines={2} style={texts.strong}>{`${book.title || '—'} — ${age}`}</ShortText>
      <ShortText lines={2} style={texts.small}>
        {`${borrower.name || '—'} → ${depotOf(row) ?? (holder.name || '—')}`}
      </ShortText>
    </>
  );
}

function Explanation({ kind, row }: { kind: SuiviDecision; row: SuiviRow }) {
  const { t } = useLanguage();
  const { name } = row.borrower;
  if (kind === 'note') return <Text style={texts.muted}>{t('suivi.noteHint')}</Text>;
  if (kind === 'close') {
    const firstName = name?.split(' ')[0] || name || '—';
    return <Text style={texts.body}>{t('suivi.closeBody', { firstName })}</Text>;
  }
  return (
    <>
      <Text style={texts.body}>{t('suivi.reassignBody')}</Text>
      <Text style={texts.muted}>{t('suivi.reassignHint')}</Text>
    </>
  );
}

const styles = themedStyles(() => ({
  field: { marginTop: Spacing.sm, marginBottom: 0 },
  note: { minHeight: 92 },
  counter: { alignSelf: 'flex-end' },
}));
