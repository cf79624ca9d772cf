import { Text, View } from 'react-native';

import { isInService, type Depot } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';

interface Props {
  depot: Depot;
  isBusy: boolean;
  onToggle: () => void;
  onEdit: () => void;
}

export function PointCard({ depot, isBusy, onToggle, onEdit }: Props) {
  const { name, address, phone, book_count: count = 0 } = depot;
  const isActive = isInService(depot);
  const verb = isActive ? 'Désactiver' : 'Activer';
  return (
    <Card style={styles.card}>
      <View style={[styles.facts, !isActive && styles.dimmed]}>
        <View style={layout.columns}>
          <Text style={[texts.strong, layout.fill]}>{name}</Text>
          <StatusBadge
            variant={isActive ? 'success' : 'danger'}
            label={isActive ? 'Actif' : 'Inactif'}
          />
        </View>
        <IconLine icon="map-pin" text={address} />
        <IconLine icon="phone" text={phone} />
        <IconLine icon="book-open" text={`${count} livre(s) en dépôt`} />
      </View>
      <View style={layout.columns}>
        <Button
          size="card"
          look={isActive ? 'dangerOutline' : 'green'}
          label={verb}
          accessibilityLabel={`${verb} ${name}`}
          loading={isBusy}
          onPress={onToggle}
          style={layout.fill}
        />
        <Button
          size="card"
          look="outline"
          icon="edit-3"
          label="Modifier"
          accessibilityLabel={`Modifier ${name}`}
          disabled={isBusy}
          onPress={onEdit}
          style={layout.fill}
        />
      </View>
    </Card>
  );
}

export const PointPlaceholder = () => (
  <Card style={styles.card}>
    <View style={styles.facts}>
      <SkeletonBlock width="60%" />
      <SkeletonBlock width="75%" height={13} />
      <SkeletonBlock width="40%" height={13} />
    </View>
    <View style={layout.columns}>
      <SkeletonBlock height={44} borderRadius={Radius.md} style={layout.fill} />
      <SkeletonBlock height={44} borderRadius={Radius.md} style={layout.fill} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: 12 },
  facts: { gap: 6 },
  dimmed: { opacity: 0.8 },
}));
