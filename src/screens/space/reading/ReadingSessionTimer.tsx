import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { Card } from '../../../components/lists/Card';
import { Roomy } from '../../../components/texts/Roomy';
import { useTimed, useToday } from '../../../hooks/useTimed';
import { a11yHdr } from '../../../platform/a11y';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { LoopingView } from '../../../platform/views/LoopingView';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { MINUTE, SECOND } from '../../../utils/durations';
import { clockText, durationText, elapsedOf, speedText, weekOf } from './stopwatch';
import { useStopwatch } from './useStopwatch';

const PAGE_DIGITS = 4;

const STATES = {
  running: 'En cours · continue en arrière-plan',
  paused: 'En pause',
  stopped: 'Prêt à démarrer',
};

interface Props {
  onSessionEnd: () => void;
}

export function ReadingSessionTimer({ onSessionEnd }: Props) {
  const { stopwatch, week, pages, setPages, isReady, start, pause, finish } =
    useStopwatch(onSessionEnd);
  const { state } = stopwatch;
  const isRunning = state === 'running';
  const fullSeconds = (now: number) => Math.floor(elapsedOf(stopwatch, now) / SECOND);
  const elapsed = SECOND * useTimed(fullSeconds, Date.now, isRunning ? SECOND : MINUTE);
  const { totalMs, sessions } = weekOf(week, useToday());
  const speed = speedText(pages, elapsed, 'pages');
  const color = { running: Colors.green, paused: Colors.warning, stopped: Colors.borderFaint }[
    state
  ];

  return (
    <View accessibilityRole="summary" accessibilityLabel="Chronomètre de session de lecture">
      <Card style={[styles.card, isRunning && { borderColor: Colors.green }]}>
        <View style={[styles.bar, { backgroundColor: color }]} />
        <View style={styles.row}>
          <Icon name="timer" size={22} color={isRunning ? Colors.green : Colors.gold} />
          <View style={layout.fill}>
            <Text {...a11yHdr(3)} style={texts.strong}>
              Ma session de lecture
            </Text>
            <Text style={texts.small}>{STATES[state]}</Text>
          </View>
          {isRunning && <LiveBadge />}
        </View>
        <Text
          maxFontSizeMultiplier={1.4}
          style={[styles.clock, isRunning && { color: Colors.green }]}
        >
          {clockText(elapsed)}
        </Text>
        <View style={styles.row}>
          {/* Two buttons, not one that changes: the second half of a double tap must not pause. */}
          {isRunning ? (
            <Button
              key="pause"
              look="outline"
              icon="pause"
              label="Pause"
              accessibilityLabel="Mettre en pause la session"
              onPress={pause}
              style={layout.fill}
            />
          ) : (
            <Button
              key="start"
              icon="play"
              label={state === 'paused' ? 'Reprendre' : 'Démarrer'}
              accessibilityLabel={
                state === 'paused' ? 'Reprendre la session' : 'Démarrer une session'
              }
              disabled={!isReady}
              onPress={start}
              style={layout.fill}
            />
          )}
          {state !== 'stopped' && (
            <Button
              look={isRunning ? 'green' : 'outline'}
              icon="check"
              label="Terminer"
              accessibilityLabel="Terminer la session"
              onPress={finish}
              style={layout.fill}
            />
          )}
        </View>
        {state !== 'stopped' && (
          <View style={styles.row}>
            <Text style={[texts.medium, layout.fill]}>Pages lues</Text>
            {speed ? <Text style={texts.accent}>{speed}</Text> : null}
            <Input
              accessibilityLabel="Nombre de pages lues pendant cette session"
              keyboardType="number-pad"
              placeholder="0"
              value={pages ? String(pages) : ''}
              onChangeText={(text) =>
                setPages(Number(text.replace(/\D/g, '').slice(0, PAGE_DIGITS)))
              }
              style={layout.field}
              inputStyle={styles.pages}
            />
          </View>
        )}
        {sessions > 0 && (
          <View style={[layout.wrap, styles.week]}>
            <Roomy>
              <Text style={texts.small}>Cette semaine</Text>
            </Roomy>
            <Text style={texts.medium}>
              {`${durationText(totalMs)} · ${counted(sessions, 'session')}`}
            </Text>
          </View>
        )}
      </Card>
    </View>
  );
}

function LiveBadge() {
  const reduceMotion = useReduceMotion();
  return (
    <View style={styles.live}>
      <View>
        {!reduceMotion && (
          <LoopingView moves="opacity" from={0.75} to={0} duration={900} style={styles.halo}>
            <LoopingView moves="scale" from={1} to={1.8} duration={900} style={styles.dot} />
          </LoopingView>
        )}
        <View style={styles.dot} />
      </View>
      <Text maxFontSizeMultiplier={1.4} style={styles.liveText}>
        LIVE
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, overflow: 'hidden' },
  bar: { position: 'absolute', top: 0, left: 0, right: 0, height: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  clock: {
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 40,
    lineHeight: 48,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
  pages: { width: 76, textAlign: 'center' },
  week: { paddingTop: 12, borderTopWidth: 1, borderTopColor: Colors.borderFaint },
  live: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: Spacing.sm,
    paddingVertical: 3,
    borderRadius: Radius.full,
    backgroundColor: Colors.greenBg,
  },
  halo: { position: 'absolute' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.green },
  liveText: { color: Colors.success, fontFamily: Typography.sansBold, fontSize: 11 },
}));
