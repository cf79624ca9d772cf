import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Icon } from '../../../components/icons/Icon';
import { BackButton } from '../../../components/pages/BackButton';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useAnnouncement } from '../../../hooks/useAnnouncement';
import { a11yLive } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { spokenOutcome, type Outcome } from './useCodeScan';

const TIME_TO_READ_MS = 2500;

interface Props {
  outcome: Outcome;
  onRetry: () => void;
}

/** After a successful scan the page closes by itself. */
export function ScanResult({ outcome, onRetry }: Props) {
  const { kind } = outcome;
  const success = kind === 'accepted';
  const navigation = useNavigation();
  const leave = useLeavePage();
  const close = useEffectEvent(leave);
  useEffect(() => {
    if (!success) return;
    const timer = setTimeout(() => close(), TIME_TO_READ_MS);
    return () => clearTimeout(timer);
  }, [success]);

  return (
    <Page edges={['top', 'bottom']}>
      <ScrollView contentContainerStyle={styles.content}>
        <OutcomeText {...outcome} />
        {success ? (
          <GoldButton
            icon="check"
            label="Terminer"
            accessibilityLabel="Terminer — fermer l'écran de scan"
            onPress={leave}
            style={styles.button}
          />
        ) : (
          <>
            {kind === 'lost' && (
              <GoldButton
                icon="book-open"
                label="Ouvrir « Mes livres »"
                onPress={() => navigation.navigate('MainTabs', { screen: 'Borrows' })}
                style={styles.button}
              />
            )}
            <Button
              look={kind === 'refused' ? 'gold' : 'outline'}
              icon="refresh-cw"
              label="Réessayer"
              accessibilityLabel="Réessayer le scan"
              onPress={onRetry}
              style={styles.button}
            />
            <BackButton onPress={leave} style={styles.back} />
          </>
        )}
      </ScrollView>
    </Page>
  );
}

const lookOf = (kind: Outcome['kind']) =>
  (
    ({
      accepted: ['check-circle', Colors.success, 'Confirmé !'],
      refused: ['x-circle', Colors.danger, 'Échec'],
      lost: ['alert-triangle', Colors.warning, 'À vérifier'],
    }) as const
  )[kind];

function OutcomeText(outcome: Outcome) {
  const { kind, message, transferred } = outcome;
  const [icon, color, title] = lookOf(kind);
  const success = kind === 'accepted';
  const spoken = spokenOutcome(outcome);
  useAnnouncement(spoken);
  return (
    <View
      {...a11yLive(success ? 'polite' : 'assertive')}
      accessibilityRole={success ? 'text' : 'alert'}
      accessibilityLabel={spoken}
      style={styles.result}
    >
      <Icon name={icon} size={88} color={color} />
      <Text style={[styles.title, { color }]}>{title}</Text>
      {message ? <Text style={[texts.body, texts.centred]}>{message}</Text> : null}
      {transferred > 0 && (
        <Text style={[texts.strong, styles.count]}>{counted(transferred, 'livre transféré')}</Text>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  result: { alignItems: 'center', gap: Spacing.sm, marginBottom: Spacing.md },
  title: { fontFamily: Typography.serif, fontSize: 28, textAlign: 'center' },
  count: { color: Colors.success },
  button: { alignSelf: 'stretch' },
  back: { alignSelf: 'center' },
}));
