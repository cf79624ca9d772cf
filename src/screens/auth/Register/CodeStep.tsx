import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Touch } from '../../../components/buttons/Touch';
import { StepDots } from '../../../components/figures/StepDots';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useForeground } from '../../../hooks/useForeground';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { MINUTE, SECOND } from '../../../utils/durations';
import { SUPPORT_EMAIL } from '../../../utils/supportContacts';
import { CODE_LENGTH } from '../shared/codeCells';
import { CodeRow } from '../shared/CodeRow';
import { SupportBanner } from '../shared/StatusPage';
import { WordDivider } from '../shared/WordDivider';
import type { CodeStepState } from './useCodeStep';

/** Phones do not let an app read the clipboard at once when it has just come to the front. */
const CLIPBOARD_DELAY_MS = 600;
const BETWEEN_MESSAGES_MS = MINUTE;

const TIP =
  "Astuce : copiez le code reçu par SMS (ou tout le message) — il sera détecté et rempli automatiquement à votre retour dans l'application.";

interface Props {
  step: CodeStepState;
  onChangeNumber: () => void;
}

export function CodeStep({ step, onChangeNumber }: Props) {
  const { cells, isChecking, isSms, lookAtClipboard } = step;
  const filled = cells.join('').length;
  const isComplete = filled === CODE_LENGTH;

  const lookOnOpening = useEffectEvent(lookAtClipboard);
  useEffect(() => {
    const timer = setTimeout(() => void lookOnOpening(), CLIPBOARD_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  useForeground(() => void lookAtClipboard());

  return (
    <>
      <View style={styles.head}>
        <StepDots current={1} total={2} />
        <Text style={[texts.pageTitle, texts.centred]} {...a11yHdr()}>
          Vérifiez votre téléphone
        </Text>
        <Text style={[texts.muted, texts.centred]}>
          {isSms ? 'Un code à 6 chiffres a été envoyé par SMS' : "Aucun SMS n'a pu être envoyé"}
          {'\u00a0'}au{'\n'}
          <Text style={[texts.accent, styles.phone]}>{step.phone}</Text>
        </Text>
      </View>
      <Card style={styles.card}>
        <CodeRow
          cells={cells}
          onChange={step.setCells}
          onFilled={step.checkWhole}
          fieldLabel={`Code de vérification — ${counted(filled, 'chiffre saisi')} sur 6`}
          cellLabel={(position, digit) =>
            `Chiffre ${position} du code, ${digit ? `saisi : ${digit}` : 'vide'}`
          }
          stepsBack
        />
        {isSms ? (
          <InfoBanner
            icon="clock"
            message={
              <>
                Ce code est valable <Text style={texts.bold}>15{'\u00a0'}minutes</Text>.{'\n'}
                {TIP}
              </>
            }
          />
        ) : (
          <SupportBanner
            icon="message-circle"
            tone="gold"
            text="L'administrateur vous transmettra le code dans les plus brefs délais."
            accessibilityLabel="Contacter l'association via WhatsApp pour terminer mon inscription"
            otherContact={`à ${SUPPORT_EMAIL}`}
          />
        )}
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
        <ResendButton sentAt={step.sentAt} isResending={step.isResending} onPress={step.resend} />
        <Touch
          label="Retour — modifier le numéro de téléphone"
          onPress={onChangeNumber}
          style={styles.change}
        >
          <Icon name="arrow-left" size={16} />
          <Text style={texts.link}>Modifier le numéro</Text>
        </Touch>
      </Card>
    </>
  );
}

interface ResendProps {
  sentAt: number;
  isResending: boolean;
  onPress: () => unknown;
}

function ResendButton({ sentAt, isResending, onPress }: ResendProps) {
  const secondsLeft = (now: number) =>
    Math.max(0, Math.ceil((sentAt + BETWEEN_MESSAGES_MS - Math.max(now, sentAt)) / SECOND));
  const left = useTimed(secondsLeft, Date.now, SECOND);
  const wait = left > 0 && ` — disponible dans ${left} secondes`;
  return (
    <OutlineButton
      label={wait ? `Renvoyer dans ${left}s` : 'Renvoyer le SMS'}
      accessibilityLabel={`Renvoyer le code par SMS${wait || ''}`}
      disabled={left > 0 || isResending}
      onPress={onPress}
    />
  );
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.sm },
  phone: { fontSize: 16 },
  card: { gap: Spacing.md },
  change: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
  },
}));
