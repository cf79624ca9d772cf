import { useEffect, useEffectEvent } from 'react';
import { Pressable, Text, View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { a11yBtn, a11yHdr, minHitSlop } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useForeground } from '../../../hooks/useForeground';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { WordDivider } from '../shared/WordDivider';
import { CODE_LENGTH } from '../shared/codeCells';
import { CodeRow } from '../shared/CodeRow';
import { ResendButton } from './ResendButton';
import { StepDots } from '../../../components/figures/StepDots';
import type { CodeStepState } from './useCodeStep';

/** Late enough for the clipboard to answer an app that has just come to the front. */
const CLIPBOARD_DELAY = 600;

const TIP =
  "Astuce : copiez le code reçu par SMS (ou tout le message) — il sera détecté et rempli automatiquement à votre retour dans l'application.";

interface Props {
  step: CodeStepState;
  onChangeNumber: () => void;
}

export function CodeStep({ step, onChangeNumber }: Props) {
  const { cells, isChecking, lookAtClipboard } = step;
  const filled = cells.join('').length;
  const isComplete = filled === CODE_LENGTH;
  const s = filled > 1 ? 's' : '';

  const lookAtFirst = useEffectEvent(lookAtClipboard);
  useEffect(() => {
    const timer = setTimeout(() => void lookAtFirst(), CLIPBOARD_DELAY);
    return () => clearTimeout(timer);
  }, []);
  useForeground(() => void lookAtClipboard());

  return (
    <>
      <View style={styles.head}>
        <StepDots current={1} total={2} />
        <Text style={styles.title} {...a11yHdr()}>
          Vérifiez votre téléphone
        </Text>
        <Text style={styles.sentTo}>
          Un code à 6 chiffres a été envoyé par SMS{'\u00a0'}au{'\n'}
          <Text style={styles.phone}>{step.phone}</Text>
        </Text>
      </View>
      <Card style={styles.card}>
        <CodeRow
          cells={cells}
          onChange={step.setCells}
          onFilled={step.checkWhole}
          fieldLabel={`Code de vérification — ${filled} chiffre${s} saisi${s} sur 6`}
          cellLabel={(position, digit) =>
            `Chiffre ${position} du code, ${digit ? `saisi : ${digit}` : 'vide'}`
          }
          stepsBack
        />
        <InfoBanner
          icon="clock"
          message={
            <>
              Ce code est valable <Text style={styles.strong}>15{'\u00a0'}minutes</Text>.{'\n'}
              {TIP}
            </>
          }
        />
        <GoldButton
          label="✓ Confirmer le code"
          accessibilityLabel={
            isComplete
              ? 'Confirmer le code de vérification'
              : 'Confirmer le code — saisissez les 6 chiffres'
          }
          disabled={!isComplete}
          loading={isChecking}
          onPress={() => step.check()}
        />
        <WordDivider word="pas reçu ?" />
        <ResendButton
          sentAt={step.sentAt}
          isResending={step.isResending}
          onPress={step.resend}
        />
        <Pressable
          onPress={onChangeNumber}
          hitSlop={minHitSlop}
          style={styles.change}
          {...a11yBtn('Retour — modifier le numéro de téléphone')}
        >
          <Icon name="arrow-left" size={16} />
          <Text style={styles.link}>Modifier le numéro</Text>
        </Pressable>
      </Card>
    </>
  );
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.sm },
  title: { fontFamily: Typography.serif, fontSize: 24, textAlign: 'center', color: Colors.text },
  sentTo: {
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 22,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  phone: { fontFamily: Typography.sansBold, fontSize: 16, color: Colors.gold },
  card: { gap: Spacing.md },
  strong: { fontFamily: Typography.sansBold },
  change: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
  },
  link: { fontFamily: Typography.sansMedium, fontSize: 14, color: Colors.gold },
}));
