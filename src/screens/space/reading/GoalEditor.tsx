import { useEffect, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { serviceTime } from '../../../api/client/clock';
import { reading, type ReadingGoal } from '../../../api/reading';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Chip } from '../../../components/inputs/Chip';
import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { DialogHeader } from '../../../components/sheets/DialogHeader';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useTimed } from '../../../hooks/useTimed';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { calendarDay, yearAt } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';
import { GoalForecast } from './GoalForecast';
import { appendGoalChange, loadGoalHistory, type GoalChange } from './goalHistory';
import { GoalHistoryBox } from './GoalHistoryBox';
import { computeProjection } from './goalProjection';
import { readNote, writeNote } from './ownNotes';

const SMALLEST_GOAL = 1;
const LARGEST_GOAL = 200;
const FIRST_GOAL = 24;
const PRESETS = [12, 24, 36, 50, 100];
const HAPTIC_STEP = 5;

interface Props {
  goal?: ReadingGoal;
  /** The goal is still loading, or could not be loaded: how much was read is not known either. */
  isUnknown: boolean;
  isLoading: boolean;
  onSaved: (goal: ReadingGoal) => void;
}

export function GoalEditor({ goal, isUnknown, isLoading, onSaved }: Props) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [isOpen, setOpen] = useState(false);
  const [chosen, setChosen] = useState<number | null>(null);
  const [lastSaved, setLastSaved] = useState(0);
  const [history, setHistory] = useState<GoalChange[]>([]);
  const { target_books: current, books_read: read = 0 } = goal ?? {};
  const thisYear = useTimed(yearAt);
  const year = goal?.year || thisYear;
  // Until the member chooses: this year's goal, or else the last one saved on this phone.
  const target = chosen ?? (current || lastSaved || (current ?? FIRST_GOAL));

  useEffect(() => {
    void readNote<number>('goal-target').then((kept) => {
      if (Number(kept) >= SMALLEST_GOAL && Number(kept) <= LARGEST_GOAL)
        setLastSaved(Math.round(Number(kept)));
    });
  }, []);

  const open = () => {
    void haptic('light');
    void loadGoalHistory(year).then(setHistory);
    setOpen(true);
  };
  const close = () => {
    void haptic('light');
    setOpen(false);
  };
  const choose = (next: number) => {
    void haptic('light');
    // The number must not change while it is being sent.
    if (!isBusy()) setChosen(next);
  };
  const step = (by: 1 | -1) => {
    const next = Math.min(LARGEST_GOAL, Math.max(SMALLEST_GOAL, target + by));
    choose(next);
    if (Math.floor(target / HAPTIC_STEP) !== Math.floor(next / HAPTIC_STEP))
      void haptic('goal-fill');
  };

  const save = async () => {
    const answer = await send(() => reading.saveGoal(target, year), { feel: 'success' });
    if (!answer) return;
    if (answer.data) onSaved(answer.data);
    setChosen(null);
    setLastSaved(target);
    setOpen(false);
    const { projectedTotal, onTrack } = computeProjection(
      answer.data?.books_read ?? read,
      target,
      calendarDay(serviceTime()),
    );
    const state = onTrack ? 'dans les temps' : 'à accélérer';
    showToast(`Objectif mis à jour : ${target} livres · projection ${projectedTotal} · ${state}`);
    void writeNote('goal-target', target);
    setHistory(await appendGoalChange(target, year));
  };

  return (
    <>
      <Button
        look="outline"
        size="card"
        icon="target"
        label="Ajuster"
        accessibilityLabel="Ajuster mon objectif de lecture"
        disabled={isLoading}
        onPress={open}
        style={styles.trigger}
      />
      <CenteredDialog
        visible={isOpen}
        label={`Objectif ${year}`}
        outsideLabel="Fermer la fenêtre"
        onClose={close}
        style={styles.card}
      >
        <DialogHeader
          icon="target"
          title={`Objectif ${year}`}
          closeLabel="Fermer"
          onClose={close}
        />
        <ScrollView style={styles.scroller} contentContainerStyle={styles.body}>
          <View style={styles.stepper}>
            <Step icon="minus" label="Diminuer l'objectif" onPress={() => step(-1)} />
            <View style={styles.target}>
              <Text maxFontSizeMultiplier={1.4} style={styles.figure}>
                {target}
              </Text>
              <Text style={texts.label}>livres cette année</Text>
            </View>
            <Step icon="plus" label="Augmenter l'objectif" onPress={() => step(1)} />
          </View>
          <View style={styles.presets}>
            {PRESETS.map((preset) => (
              <Chip
                key={preset}
                look="filled"
                label={String(preset)}
                accessibilityLabel={`Objectif ${preset} livres`}
                active={preset === target}
                onPress={() => choose(preset)}
                style={styles.preset}
              />
            ))}
          </View>
          {!isUnknown && <GoalForecast read={read} target={target} />}
          <GoalHistoryBox changes={history} />
        </ScrollView>
        <View style={styles.footer}>
          <Button look="outline" label="Annuler" onPress={close} style={layout.fill} />
          <Button
            icon="check"
            label="Enregistrer"
            accessibilityLabel="Enregistrer l'objectif"
            loading={isBusy()}
            onPress={save}
            style={layout.fill}
          />
        </View>
      </CenteredDialog>
    </>
  );
}

const Step = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Touch label={label} onPress={onPress} style={[layout.tap, styles.step]}>
    <Icon name={icon} size={20} />
  </Touch>
);

const styles = themedStyles(() => ({
  trigger: { alignSelf: 'flex-start' },
  card: { maxWidth: 360, maxHeight: '92%' },
  scroller: { flexGrow: 0, flexShrink: 1 },
  body: { gap: Spacing.md, padding: Spacing.md },
  stepper: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  step: {
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  target: { alignItems: 'center' },
  figure: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 44, lineHeight: 52 },
  presets: { flexDirection: 'row', gap: 6 },
  preset: { flex: 1, paddingHorizontal: 0 },
  footer: {
    flexDirection: 'row',
    gap: Spacing.sm,
    padding: Spacing.md,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
}));
