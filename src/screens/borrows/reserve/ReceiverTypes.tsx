import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { a11yBlocked } from '../returning/a11yBlocked';
import type { SelfKeep } from '../returning/useReturning';

/** "self": into the stock of the member's own relay point. "selfKeep": the copy stays with them. */
export type Destination = 'depot' | 'member' | 'self' | 'selfKeep';

interface Props {
  chosen: Destination;
  onChoose: (type: Destination) => void;
  isRelayMember: boolean;
  canSelfReturn: boolean;
  selfKeep: SelfKeep;
}

export function ReceiverTypes({ chosen, onChoose, isRelayMember, canSelfReturn, selfKeep }: Props) {
  const { blocked: isBlocked, queueCount } = selfKeep;
  const isWaitedFor = `${queueCount} membre(s) attendent ce livre`;
  const chipOf = (type: Destination) => ({
    isChosen: type === chosen,
    isInPairs: isRelayMember,
    onPress: () => {
      void haptic('light');
      onChoose(type);
    },
  });
  return (
    <View style={layout.stack}>
      <Text style={texts.label}>Rendre à</Text>
      <View
        accessibilityRole="radiogroup"
        accessibilityLabel="Type de récepteur"
        style={layout.wrap}
      >
        <ReceiverTypeChip label="Point Relais" {...chipOf('depot')} />
        <ReceiverTypeChip label="Membre Relais" {...chipOf('member')} />
        {isRelayMember && canSelfReturn && (
          <ReceiverTypeChip
            label="Chez moi"
            accessibilityLabel="Chez moi — auto-retour (clôturer et remettre en stock dans mon point relais)"
            {...chipOf('self')}
          />
        )}
        {isRelayMember && (
          <ReceiverTypeChip
            label={isBlocked ? 'Je le garde (indisponible)' : 'Je le garde'}
            accessibilityLabel={
              isBlocked
                ? `Je le garde — indisponible : ${isWaitedFor}`
                : "Je le garde — clôturer et devenir le détenteur de l'exemplaire"
            }
            isBlocked={isBlocked}
            {...chipOf('selfKeep')}
          />
        )}
      </View>
      {chosen === 'self' && (
        <Text style={texts.small}>
          {
            "Clôture l'emprunt et remet l'exemplaire en stock dans VOTRE point relais. Aucun QR, aucune sélection — action immédiate, annulable 5 min."
          }
        </Text>
      )}
      {chosen === 'selfKeep' && (
        <Text style={texts.small}>
          {isBlocked
            ? `Indisponible : ${isWaitedFor} — il doit circuler. Utilisez « Transférer au suivant » ou « Rendre au relais » pour remettre l'exemplaire.`
            : "Clôture l'emprunt : vous devenez le DÉTENTEUR de l'exemplaire (il reste empruntable depuis vous). Aucun QR — action immédiate, refusée si une file d'attente existe."}
        </Text>
      )}
    </View>
  );
}

interface ChipProps {
  label: string;
  accessibilityLabel?: string;
  isChosen: boolean;
  isInPairs: boolean;
  isBlocked?: boolean;
  onPress: () => void;
}

function ReceiverTypeChip({
  label,
  accessibilityLabel = label,
  isChosen,
  isInPairs,
  isBlocked = false,
  onPress,
}: ChipProps) {
  return (
    <Touch
      label={accessibilityLabel}
      role="radio"
      isChosen={isChosen}
      onPress={onPress}
      style={[
        styles.chip,
        isInPairs && styles.half,
        isChosen && styles.chosen,
        isBlocked && styles.blocked,
      ]}
      {...(isBlocked && a11yBlocked)}
    >
      <OneLineText style={[styles.text, isChosen && styles.chosenText]}>{label}</OneLineText>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  chip: {
    flexGrow: 1,
    flexBasis: 0,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  half: { flexBasis: '40%' },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  blocked: { opacity: 0.45 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  chosenText: { color: Colors.gold, fontFamily: Typography.sansBold },
}));
