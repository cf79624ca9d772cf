import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  userUuid: string;
  userName: string;
  reason: string;
  isRequested: boolean;
  isRequesting: boolean;
  onRequest: () => void;
}

export function Restriction({
  userUuid,
  userName,
  reason,
  isRequested,
  isRequesting,
  onRequest,
}: Props) {
  const navigation = useNavigation();
  return (
    <View role="alert" aria-label={`Messagerie restreinte. ${reason}`} style={styles.banner}>
      {reason ? <Text style={[texts.small, styles.reason]}>{reason}</Text> : null}
      <View style={layout.wrap}>
        <Button
          size="card"
          icon={isRequested ? 'check' : 'user-plus'}
          label={isRequested ? 'Demande envoyée' : 'Demander en ami'}
          accessibilityLabel={
            isRequested ? `Demande envoyée à ${userName}` : `Demander ${userName} en ami`
          }
          disabled={isRequested}
          loading={isRequesting}
          onPress={onRequest}
          style={styles.button}
        />
        <Button
          look="outline"
          size="card"
          label="Voir le profil"
          accessibilityLabel={`Voir le profil de ${userName}`}
          onPress={() => navigation.navigate('UserProfile', { userUuid })}
          style={styles.button}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  banner: {
    gap: Spacing.sm,
    padding: Spacing.md,
    borderTopWidth: 1,
    borderTopColor: Colors.danger,
    backgroundColor: Colors.dangerCard,
  },
  reason: { color: Colors.text, textAlign: 'center' },
  button: { flexGrow: 1 },
}));
