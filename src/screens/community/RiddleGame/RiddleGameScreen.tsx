/*
 * Shows the riddle of the day and takes guesses for it. useRiddle supplies the riddle, the last
 * guess that still fits it and the function that sends a guess; without a riddle the page shows a
 * waiting line or a retry button. Once there is one, isOver splits the lower part of the page: the
 * feedback and the guess field while the riddle is open, the Reveal when it has ended and carries
 * a book. useFieldInView steers the scrolling apart from this, and its results must be wired to
 * the ScrollView and to the wrapper of the field.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, Text, View, type LayoutChangeEvent } from 'react-native';

import type { DailyRiddle, RiddleGuessResult } from '../../../api/riddles';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { a11yHdr } from '../../../platform/a11y';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { numericDate } from '../../../utils/dates';
import { ClueGrid } from './ClueGrid';
import { CycleBar } from './CycleBar';
import { GuessField } from './GuessField';
import { Reveal } from './Reveal';
import { attemptNumber, isOver, RIDDLE_MAX_ATTEMPTS } from './riddleTexts';
import { useRiddle } from './useRiddle';

/**
 * Shown to the player as plain text; no XP is computed from it. Order matters, because Rules gives
 * the last row the accent style, so a row appended at the end takes over that emphasis. The first
 * text of a pair also serves as React key and has to be distinct.
 */
const XP_RULES = [
  ['Trouve en 1 essai', '+50 XP'],
  ['Trouve en 2 essais', '+40 XP'],
  ['Trouve en 3 essais', '+30 XP'],
  ['Trouve en 4-6 essais', '+10 a +20 XP'],
  ['Serie de 10 jours', '+100 XP bonus'],
] as const;

/** While the keyboard is open, the field is scrolled to the top: the suggestions below it need the room. */
function useFieldInView() {
  const scroller = useRef<ScrollView>(null);
  // A ref and not state: the layout handler can store a new position without causing a render, and
  // follow reads the newest value when it runs.
  const top = useRef(0);
  const isTyping = useHeightAboveKeyboard() !== null;
  // Does nothing while the keyboard is closed, so it can be called on any change of size. A field
  // at y = 400 scrolls to 400 - Spacing.sm, which leaves a small gap above it.
  const follow = () => {
    if (isTyping) scroller.current?.scrollTo({ y: top.current - Spacing.sm });
  };
  // follow is made anew on each render. Wrapped as an effect event it needs no place in the
  // dependencies, so the effect below runs on mount and when isTyping flips, not after every
  // render.
  const onKeyboard = useEffectEvent(follow);
  useEffect(() => onKeyboard(), [isTyping]);
  // onLayout reports y relative to the parent. The wrapper of the field is a direct child of the
  // scrolled content, so y can be used as a scroll offset; with another View in between it would
  // be too small.
  const onFieldLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    top.current = nativeEvent.layout.y;
  };
  return { scroller, follow, onFieldLayout };
}

export function RiddleGameScreen() {
  const { scroller, follow, onFieldLayout } = useFieldInView();
  const { riddle, isLoading, retry, guess, isGuessing, lastGuess } = useRiddle();
  // This early return has to stay below both hooks, which must run on every render whether or not
  // a riddle is there.
  if (!riddle) {
    return (
      <Page title="BOOK ZORANI'" right={false}>
        {isLoading ? (
          <PageNotice isWaiting text="Chargement du défi..." />
        ) : (
          <PageNotice icon="alert-triangle" text="Défi indisponible pour le moment.">
            <OutlineButton
              label="Réessayer"
              accessibilityLabel="Réessayer de charger le défi"
              onPress={retry}
            />
          </PageNotice>
        )}
      </Page>
    );
  }
  const { streak = 0, attempts = [], cycle_history: days = [] } = riddle;
  // Taps are persisted as "handled" so that a suggestion can be pressed while the keyboard is
  // open. The Reveal fades in when the last guess of this visit ended the riddle; for a riddle
  // already over on opening, lastGuess is null and undefined does not equal 'won' or 'lost'.
  return (
    <Page edges={['top', 'bottom']}>
      <Header riddle={riddle} />
      <ScrollView
        ref={scroller}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={follow}
        contentContainerStyle={styles.content}
      >
        <Rules />
        <ClueGrid riddle={riddle} latestClue={lastGuess?.clue_just_revealed} />
        <View style={layout.row}>
          <Text style={[texts.medium, layout.fill]}>
            Essai {attemptNumber(riddle)} / {RIDDLE_MAX_ATTEMPTS}
          </Text>
          {!isOver(riddle) && streak > 0 && (
            <StatusBadge icon="zap" label={`Jour ${streak}/10`} variant="gold" />
          )}
        </View>
        {streak > 0 && <CycleBar streak={streak} days={days} />}
        {attempts.length > 0 && (
          <View style={layout.wrap}>
            {attempts.map((title) => (
              <StatusBadge key={title} icon="x" label={title} variant="red" size="md" />
            ))}
          </View>
        )}
        {!isOver(riddle) && lastGuess && <Feedback result={lastGuess} />}
        {!isOver(riddle) && (
          <View onLayout={onFieldLayout}>
            <GuessField isSending={isGuessing} onGuess={guess} />
          </View>
        )}
        {isOver(riddle) && riddle.book && (
          <Reveal
            riddle={riddle}
            book={riddle.book}
            fadesIn={lastGuess?.status === riddle.status}
          />
        )}
      </ScrollView>
    </Page>
  );
}

function Header({ riddle: { id, date } }: { riddle: DailyRiddle }) {
  const leave = useLeavePage();
  return (
    <View style={styles.header}>
      <View style={layout.fill}>
        <Text {...a11yHdr(1)} style={[texts.title, { color: Colors.gold }]}>
          BOOK ZORANI&apos;
        </Text>
        <Text style={texts.small}>{`Defi #${id} — ${numericDate(date)}`}</Text>
      </View>
      <IconTouchable name="x" accessibilityLabel="Fermer le défi" onPress={leave} />
    </View>
  );
}

/**
 * The sentence takes the limit from RIDDLE_MAX_ATTEMPTS, but the rows of XP_RULES are written by
 * hand, "4-6 essais" among them: a change of the limit must be carried over there.
 */
const Rules = () => (
  <Card style={styles.rules}>
    <View style={layout.row}>
      <Icon name="info" size={16} />
      <Text style={texts.strong}>Comment jouer</Text>
    </View>
    <Text style={texts.small}>
      {`Devinez le livre mystere du jour en ${RIDDLE_MAX_ATTEMPTS} essais maximum. A chaque essai, un nouvel indice est revele. Rejouez chaque jour pour construire votre serie de 10 jours.`}
    </Text>
    {XP_RULES.map(([outcome, xp], index) => (
      <View key={outcome} style={layout.row}>
        <Text style={[texts.small, layout.fill]}>{outcome}</Text>
        <Text style={[texts.small, index === XP_RULES.length - 1 ? texts.accent : texts.bold]}>
          {xp}
        </Text>
      </View>
    ))}
  </Card>
);

/**
 * Rendered only while the riddle is open, so a guess that ends it is not reported here. An empty
 * or absent clue gives the plain refusal instead of a sentence that breaks off after the colon.
 */
function Feedback({
  result: { correct, clue_just_revealed: clue },
}: {
  result: RiddleGuessResult;
}) {
  if (correct) {
    return <Notice tone="success" icon="check-circle" text="Bien vu ! Nouvel indice révélé." />;
  }
  return (
    <Notice
      tone="danger"
      icon="x-circle"
      text={clue ? `Non. Voici un nouvel indice : ${clue}` : "Non, ce n'est pas le bon livre."}
    />
  );
}

/**
 * The gap of content spaces the blocks of the page; the rules card sets its bottom margin to 0 so
 * as not to add to that gap.
 */
const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  content: { gap: Spacing.md, padding: Spacing.md, paddingBottom: Spacing.lg },
  rules: { gap: Spacing.xs, marginBottom: 0 },
}));
