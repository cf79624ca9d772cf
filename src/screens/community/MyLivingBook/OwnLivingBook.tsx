import { Text, View } from 'react-native';

import type { LivingBook } from '../../../api/livingBooks';
import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { SlotRow } from '../shared/SlotRow';

interface Props {
  book: LivingBook;
  onToggle: () => void;
  onEdit: () => void;
  onAddSlot: () => void;
  onRemoveSlot: (uuid: string) => void;
}

export function OwnLivingBook({ book, onToggle, onEdit, onAddSlot, onRemoveSlot }: Props) {
  const { title, description } = book;
  const { slots = [] } = book;
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Avatar size={56} uri={book.photo_url} name={title} />
        <View style={layout.lines}>
          <ShortText lines={2} style={texts.strong}>
            {title}
          </ShortText>
          {description ? (
            <ShortText lines={2} style={texts.small}>
              {description}
            </ShortText>
          ) : null}
        </View>
      </View>
      <View style={layout.columns}>
        {book.is_available ? (
          <Button
            size="card"
            look="done"
            icon="check-circle"
            label="Disponible"
            accessibilityLabel="Désactiver mon livre vivant"
            onPress={onToggle}
            style={layout.fill}
          />
        ) : (
          <Button
            size="card"
            look="dangerOutline"
            icon="x-circle"
            label="Indisponible"
            accessibilityLabel="Activer mon livre vivant"
            onPress={onToggle}
            style={layout.fill}
          />
        )}
        <Button
          size="card"
          look="outline"
          icon="edit-3"
          label="Modifier"
          accessibilityLabel="Modifier mon livre vivant"
          onPress={onEdit}
          style={layout.fill}
        />
      </View>
      <View style={styles.slots}>
        <View style={layout.row}>
          <Text
            {...a11yHdr(3)}
            style={[texts.medium, layout.fill]}
          >{`Créneaux (${slots.length})`}</Text>
          <Button
            size="card"
            look="outline"
            icon="plus"
            label="Ajouter"
            accessibilityLabel="Ajouter un créneau"
            onPress={onAddSlot}
          />
        </View>
        {slots.length === 0 && (
          <Text style={texts.small}>
            Aucun créneau. Ajoutez-en pour que les lecteurs puissent réserver.
          </Text>
        )}
        {slots.map((slot) => (
          <SlotRow key={slot.uuid ?? `${slot.day}-${slot.time_start}`} slot={slot}>
            {slot.uuid && (
              <IconTouchable
                name="trash-2"
                size={18}
                color={Colors.red}
                accessibilityLabel="Retirer ce créneau"
                onPress={() => onRemoveSlot(slot.uuid!)}
              />
            )}
          </SlotRow>
        ))}
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12 },
  head: { flexDirection: 'row', gap: 12 },
  slots: { gap: Spacing.xs, paddingTop: 12, borderTopWidth: 1, borderTopColor: Colors.borderFaint },
}));
