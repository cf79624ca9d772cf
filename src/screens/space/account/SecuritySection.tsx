import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';

import { devices } from '../../../api/devices';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Card } from '../../../components/lists/Card';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { Spinner } from '../../../platform/views/Spinner';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { ChangePasswordModal } from './ChangePasswordModal';

export function SecuritySection() {
  const { showToast } = useToast();
  const navigation = useNavigation();
  const [isChanging, setChanging] = useState(false);
  return (
    <View style={layout.stack}>
      <SectionTitle look="capitals">Sécurité</SectionTitle>
      <Card style={styles.card}>
        <ChoiceRow
          look="plain"
          icon="smartphone"
          iconColor={Colors.gold}
          title="Sessions appareils"
          detail={DEVICES}
          accessibilityHint={DEVICES}
          badge={<DeviceCount />}
          onPress={() => navigation.navigate('Sessions')}
        />
        <ChoiceRow
          look="plain"
          icon="key"
          iconColor={Colors.gold}
          title="Changer mon mot de passe"
          detail={PASSWORD}
          accessibilityHint={PASSWORD}
          onPress={() => setChanging(true)}
        />
      </Card>
      <ChangePasswordModal
        visible={isChanging}
        onClose={() => setChanging(false)}
        onSuccess={() =>
          showToast('Mot de passe modifié — vous avez été déconnecté(e) des autres appareils.')
        }
      />
    </View>
  );
}

const DEVICES = 'Voir et révoquer les appareils connectés à votre compte';
const PASSWORD = 'Mettez à jour votre mot de passe régulièrement';

/** The page of the devices uses the same key, and keeps the count current. */
function DeviceCount() {
  const { data, isLoading } = useRecord(['devices'], devices.list, { shows: ['devices'] });
  return (
    <>
      {isLoading && <Spinner color={Colors.textMuted} />}
      {data && data.length > 0 && (
        <StatusBadge icon="smartphone" variant="gold" label={counted(data.length, 'appareil')} />
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  card: { padding: Spacing.xs },
}));
