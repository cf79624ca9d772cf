import { Text, View } from 'react-native';

import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';

export function FollowNotice({ text }: { text: string }) {
  const { t } = useLanguage();
  return (
    <View style={styles.notice}>
      <StatusBadge variant="gold" icon="shield" label={t('borrows.adminFollowBadge')} />
      <Text style={texts.small}>{text}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  notice: { gap: 6 },
}));
