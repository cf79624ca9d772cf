import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';

import { REMINDERS_A_PAGE, reminders, type BorrowReminder } from '../../../api/reminders';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ListPage } from '../../../components/pages/ListPage';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useNow } from '../../../hooks/useTimed';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { ReminderCard, ReminderPlaceholder } from './ReminderCard';
import {
  canBeMailed,
  FILTERS,
  passes,
  wasJustNotified,
  type ReminderFilter,
} from './shownReminders';
import { useReminderActions } from './useReminderActions';

const keyOf = ({ borrow_uuid: uuid }: BorrowReminder) => uuid;

export function RemindersScreen() {
  const { user } = useAuth();
  const navigation = useNavigation();
  const actions = useReminderActions();
  const now = useNow();
  const [filter, setFilter] = useState<ReminderFilter>('all');
  const [hidesNotified, setHidesNotified] = useState(false);
  const [openUuid, setOpenUuid] = useState<string | null>(null);
  const list = usePaginatedList({
    key: ['reminders'],
    fetcher: reminders.list,
    pageSize: REMINDERS_A_PAGE,
    keyOf,
    shows: ['loans'],
  });

  const maySendMail = user?.role === 'super_admin';
  const known = list.data.filter((row) => !hidesNotified || !wasJustNotified(row, now));
  const rows = known.filter((row) => passes(filter, row));
  const lateWithMail = list.data.filter(canBeMailed);
  const isSeeking = useMoreUntilSome(list, rows.length);
  const chips = FILTERS.map(({ key, label }) => {
    const count = known.filter((row) => passes(key, row)).length;
    return { key, label: list.isKnown ? `${label} (${count})` : label };
  });

  return (
    <ListPage
      right={false}
      onBack={() => backToDashboard(navigation)}
      backLabel="Retour au dashboard"
      list={{ ...list, data: rows, loading: list.loading || isSeeking }}
      keyOf={keyOf}
      skeleton={ReminderPlaceholder}
      empty={{
        icon: 'check-circle',
        title: 'Aucun retard ni échéance proche.',
      }}
      header={
        <View style={styles.header}>
          <InfoBanner message={BANNER + (maySendMail ? FOR_SUPER_ADMINS : '')} />
          {maySendMail && lateWithMail.length > 0 && (
            <Button
              look="danger"
              icon="mail"
              label={`Envoyer un email à tous les retards (${lateWithMail.length})`}
              accessibilityLabel="Envoyer un email de rappel à tous les emprunts en retard"
              disabled={actions.isMailing}
              onPress={() => actions.askToMailAll(lateWithMail)}
            />
          )}
          <ChipGroup
            title="Filtrer les rappels"
            isTitleHidden
            options={chips}
            chosen={filter}
            onPress={setFilter}
          />
          <HideSwitch isOn={hidesNotified} onChange={setHidesNotified} />
        </View>
      }
      renderItem={({ item }) => (
        <ReminderCard
          reminder={item}
          isOpen={item.borrow_uuid === openUuid}
          onToggle={() =>
            setOpenUuid((open) => (open === item.borrow_uuid ? null : item.borrow_uuid))
          }
          maySendMail={maySendMail}
          actions={actions}
        />
      )}
    />
  );
}

const BANNER =
  "Copiez le message préformaté et collez-le dans votre groupe Facebook privé Tezi Varandel — le message inclut la consigne de retour (transfert au membre suivant si une file d'attente existe, sinon retour au membre-relais le plus proche).";
const FOR_SUPER_ADMINS =
  ' En tant que super admin, vous pouvez aussi envoyer directement un email de rappel.';

type List = Pick<
  ReturnType<typeof usePaginatedList<BorrowReminder>>,
  'data' | 'loading' | 'loadingMore' | 'refreshing' | 'hasMore' | 'error' | 'onEndReached'
>;

/** Loads further pages until one has a row that the filter shows. True while it does. */
function useMoreUntilSome(list: List, shown: number): boolean {
  const isSeeking = shown === 0 && list.hasMore && !list.loading && !list.error;
  const isIdle = isSeeking && !list.loadingMore && !list.refreshing;
  const seek = useEffectEvent(list.onEndReached);
  useEffect(() => {
    if (isIdle) seek();
  }, [isIdle]);
  return isSeeking;
}

interface SwitchProps {
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

const HideSwitch = ({ isOn, onChange }: SwitchProps) => (
  <Touch
    label="Masquer les membres déjà notifiés"
    role="switch"
    isChosen={isOn}
    onPress={() => onChange(!isOn)}
    style={styles.hide}
  >
    <Text style={[texts.small, layout.fill]}>Masquer les membres déjà notifiés (24h)</Text>
    <Text maxFontSizeMultiplier={1.6} style={[styles.state, isOn && styles.stateOn]}>
      {isOn ? 'OUI' : 'NON'}
    </Text>
  </Touch>
);

const styles = themedStyles(() => ({
  header: { gap: 12 },
  hide: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: MIN_TAP_SIZE },
  state: {
    minWidth: 56,
    paddingVertical: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.full,
    color: Colors.textMuted,
    fontFamily: Typography.sansBold,
    fontSize: 13,
    textAlign: 'center',
  },
  stateOn: {
    borderColor: Colors.gold,
    backgroundColor: Colors.gold,
    color: Colors.textInverse,
  },
}));
