import { Text, View } from 'react-native';

import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

/** The administration looks after the request. */
export function FollowNotice({ text }: { text: string }) {
  const { t } = useLanguage();
  return (
    <View style={styles.notice}>
      <StatusBadge variant="gold" icon="shield" label={t('borrows.adminFollowBadge')} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  notice: { gap: 6 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
}));
