import { StackActions, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { attempt } from '../../../api/client/attempt';
import { salons, textOfSalon, type SalonText } from '../../../api/salons';
import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { SwitchRow } from '../../../components/inputs/SwitchRow';
import { Notice } from '../../../components/notices/Notice';
import { FormScreen } from '../../../components/pages/FormScreen';
import { useToast } from '../../../feedback/useToast';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { useForm, type FormErrors } from '../../../hooks/useForm';
import { useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

const MAX_NAME_LENGTH = 100;
/** Leaves time to read the toast. */
const CLOSING_DELAY_MS = 1200;

const THEMES = [
  'Littérature malgache',
  'Roman africain contemporain',
  'Poésie',
  'Science-fiction & Fantastique',
  'BD & Manga',
  'Développement personnel',
  'Histoire & Biographies',
  'Philosophie',
  'Littérature jeunesse',
  'Classiques & Patrimoine',
  'Policier & Thriller',
  'Essais & Société',
].map((label) => ({
  key: label,
  label,
  icon: 'bookmark',
  accessibilityLabel: `Choisir le thème ${label}`,
}));

const check = ({ name, theme }: SalonText): FormErrors<SalonText> => ({
  ...(!name.trim() && { name: 'Le nom du salon est obligatoire' }),
  ...(!theme.trim() && { theme: 'Le thème est obligatoire' }),
});

interface Saved {
  newSalon?: string;
}

export function CorvaneFormScreen() {
  const route = useRoute<RouteProp<MainStackParams, 'CorvaneForm'>>();
  const { salon, presetName = '', presetBookUuid: bookId } = route.params ?? {};
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { send } = useSend();
  const [saved, setSaved] = useState<Saved | null>(null);
  const form = useForm<SalonText>({
    start: salon
      ? textOfSalon(salon)
      : {
          name: presetName.slice(0, MAX_NAME_LENGTH),
          theme: '',
          description: '',
          is_private: false,
        },
    check,
  });
  const { name, theme, description, is_private: isHidden } = form.values;
  const isClosed = form.isSending || !!saved;
  const field = (of: 'name' | 'theme' | 'description') => {
    // No message at the field: a toast says what is missing.
    const { error, ...rest } = form.field(of);
    return { ...rest, editable: !isClosed };
  };

  const closePage = useLeaveGuard({
    isDirty: !saved && [name, theme, description].some(Boolean),
    isSending: form.isSending,
  });
  useClosePageIn(saved && CLOSING_DELAY_MS, () => {
    if (!saved?.newSalon) {
      closePage();
      return;
    }
    // Replaces the form, also when another page has been opened above it meanwhile.
    navigation.dispatch({
      ...StackActions.replace('CorvaneRoom', { uuid: saved.newSalon, name: name.trim() }),
      source: route.key,
      target: navigation.getState()?.key,
    });
  });

  const save = async () => {
    const [missing] = Object.values(check(form.values));
    if (missing) showToast(missing, 'error');
    const result = await form.submit(async (values): Promise<Saved | null> => {
      const text = { ...values, name: name.trim(), theme: theme.trim() };
      const failure = () => 'Erreur réseau';
      if (salon) {
        const edit = { before: salon, typed: text, fieldsOf: textOfSalon };
        const change = () => salons.update(salon.uuid, edit);
        return (await send(change, { done: 'Salon mis à jour', failure })) && {};
      }
      const create = async () => {
        const answer = await salons.create(text);
        const { uuid } = answer.data ?? {};
        // When this fails, the moderator can still choose the book in the room.
        if (uuid && bookId) await attempt(() => salons.setBook(uuid, { bookId }));
        return answer;
      };
      const answer = await send(create, { done: 'Salon CORVANE créé !', failure });
      return answer && { newSalon: answer.data?.uuid };
    });
    setSaved(result);
  };

  return (
    <FormScreen
      title={salon ? 'Modifier le salon' : 'Nouveau salon Corvane'}
      right={false}
      contentContainerStyle={styles.page}
    >
      {!salon && (
        <Notice
          tone="gold"
          icon="info"
          text="Un salon Corvane est un espace de discussion ouvert autour d'un thème littéraire. Vous en devenez automatiquement modérateur."
        />
      )}
      <Labelled icon="message-circle" label="NOM DU SALON" required>
        <Input
          {...field('name')}
          accessibilityLabel="Nom du salon (obligatoire)"
          placeholder="Ex : Tontolo Vaovao — Sci-fi malgache"
          maxLength={MAX_NAME_LENGTH}
          style={layout.field}
        />
        <Text style={[texts.fine, styles.count]}>{`${name.length}/${MAX_NAME_LENGTH}`}</Text>
      </Labelled>
      <Labelled icon="tag" label="THÈME" required>
        <Input
          {...field('theme')}
          accessibilityLabel="Thème (obligatoire)"
          placeholder="Ex : Littérature malgache contemporaine"
          maxLength={255}
          style={layout.field}
        />
        <ChipGroup
          title="Thèmes proposés"
          isTitleHidden
          isRow
          options={THEMES}
          chosen={theme}
          onPress={(chosen) => form.change({ theme: chosen })}
          disabled={isClosed}
          style={styles.themes}
          rowStyle={styles.themeRow}
        />
      </Labelled>
      <Labelled icon="align-left" label="DESCRIPTION (optionnel)">
        <Input
          {...field('description')}
          accessibilityLabel="Description (optionnel)"
          placeholder="Décrivez l'ambiance, les règles, ce qu'on y discute…"
          multiline
          maxLength={1000}
          style={layout.field}
        />
      </Labelled>
      <View style={styles.privacy}>
        <SwitchRow
          icon={isHidden ? 'lock' : 'unlock'}
          label="Salon privé"
          hint="Un salon privé n'apparaît pas dans la liste publique. Seuls les membres invités peuvent le rejoindre."
          isOn={isHidden}
          onChange={(isOn) => form.change({ is_private: isOn })}
          disabled={isClosed}
        />
      </View>
      <Button
        needsNetwork
        label={salon ? 'Enregistrer' : 'Créer le salon Corvane'}
        offlineLabel="Hors-ligne — indisponible"
        accessibilityLabel={salon ? 'Enregistrer les modifications' : 'Créer le salon'}
        busyLabel="Enregistrement…"
        loading={form.isSending}
        // The page is about to close: a second press would create a second salon.
        disabled={!!saved}
        onPress={save}
      />
    </FormScreen>
  );
}

interface LabelledProps {
  icon: IconName;
  label: string;
  required?: boolean;
  children: ReactNode;
}

const Labelled = ({ icon, label, required, children }: LabelledProps) => (
  <View style={layout.stack}>
    <View style={styles.label}>
      <Icon name={icon} size={14} color={Colors.textMuted} />
      <FieldLabel required={required}>{label}</FieldLabel>
    </View>
    {children}
  </View>
);

const styles = themedStyles(() => ({
  page: { gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm, paddingBottom: Spacing.xl },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  count: { alignSelf: 'flex-end', marginTop: -4 },
  themes: { marginHorizontal: -Spacing.md },
  themeRow: { paddingHorizontal: Spacing.md },
  privacy: {
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
}));
