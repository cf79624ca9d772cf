import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { Notice } from '../../../components/notices/Notice';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import type { Rewards } from './useRewards';

export function RewardRows({ rewards, isSending }: { rewards: Rewards; isSending: boolean }) {
  const { rows, state, add, remove, update } = rewards;
  return (
    <View style={layout.stack}>
      <SectionTitle look="capitals">Récompenses</SectionTitle>
      <Text style={texts.small}>
        Badges et points XP débloqués par le membre quand il complète le jeu. Cumulables.
      </Text>
      {state === 'loading' && <Spinner />}
      {state === 'unread' && (
        <Notice
          tone="warning"
          icon="alert-triangle"
          text="Les récompenses n'ont pas pu être lues : elles resteront comme elles sont."
        />
      )}
      {state === 'ready' && (
        <>
          {rows.map((row, index) => (
            <View key={index} style={layout.row}>
              <Input
                label="Badge (clé)"
                placeholder="ex: game_summer_10"
                autoCapitalize="none"
                autoCorrect={false}
                value={row.badge}
                editable={!isSending}
                onChangeText={(badge) => update(index, { badge })}
                style={layout.fill}
              />
              <Input
                label="XP"
                placeholder="0"
                keyboardType="numeric"
                value={row.xp}
                editable={!isSending}
                onChangeText={(xp) => update(index, { xp: xp.replace(/\D/g, '') })}
                style={styles.xp}
              />
              <IconTouchable
                name="trash-2"
                size={18}
                color={Colors.red}
                accessibilityLabel="Supprimer cette récompense"
                disabled={isSending}
                onPress={() => {
                  void haptic('light');
                  remove(index);
                }}
              />
            </View>
          ))}
          <Button
            look="outline"
            size="card"
            icon="plus"
            label="Ajouter une récompense"
            disabled={isSending}
            onPress={() => {
              void haptic('light');
              add();
            }}
          />
        </>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  xp: { width: 76 },
}));
