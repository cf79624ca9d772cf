import { useEffect, useRef, type ComponentProps, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { buildSettings } from '../../../buildSettings';
import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Icon } from '../../../components/icons/Icon';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { FormPlace } from '../../../components/pages/FormPlace';
import { a11yHdr, a11yText } from '../../../platform/a11y';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { GenreChoice } from './GenreChoice';
import { MOST_GENRES } from './profileForm';
import type { ProfileForm } from './useProfileForm';

const INTRODUCTION =
  'Modifiez vos informations ci-dessous. Le téléphone est verrouillé (identifiant de connexion). Épingler votre position permet d’activer « Les livres près de moi » et d’améliorer votre expérience en vous montrant des livres disponibles autour de vous.';
const NAME_IS_FIXED =
  'Le nom complet ne peut pas être modifié. Contactez un administrateur si nécessaire.';
const LONGEST_BIO = 500;
const NEARLY_FULL = 450;

interface Props {
  user: User;
  form: ProfileForm;
  onChooseName: () => void;
  onPin: () => void;
}

export function ProfileFields({ user, form, onChooseName, onPin }: Props) {
  const { isEnabled } = useFeatureFlags();
  const { values, field, isSending } = form;
  const photo = isEnabled('profile_avatar_edit')
    ? 'Vous pouvez aussi changer votre photo en tapant sur votre avatar.'
    : 'La photo de profil ne peut être modifiée que si l’administration l’a activée.';
  const isPinned = values.position !== null;
  const bioLength = values.bio.length;
  const genres = values.preferred_genres;
  return (
    <View style={styles.fields}>
      <InfoBanner message={frenchSpacing(`${INTRODUCTION} ${photo}`)} />

      <Group icon="user" title="Identité">
        <Input
          label="Nom complet"
          required
          editable={false}
          value={user.name}
          error={form.nameProblem}
          accessibilityLabel="Nom complet — lecture seule, champ obligatoire non modifiable"
          accessibilityHint={NAME_IS_FIXED}
          style={styles.explained}
          inputStyle={styles.readOnly}
        />
        <Note>{NAME_IS_FIXED}</Note>
        {user.is_contributor ? (
          <>
            <CheckedInput
              label="Pseudo (visible publiquement)"
              placeholder="ex: LecteurNocturne (optionnel)"
              autoCapitalize="none"
              autoCorrect={false}
              maxLength={50}
              {...field('pseudo')}
              style={styles.explained}
            />
            <Note>
              Si défini, ce pseudo remplace votre nom réel sur votre profil public. Votre nom réel
              reste visible par vous et les admins. 3 à 50 caractères (lettres avec accents,
              chiffres, espaces, tirets, underscores, points).
            </Note>
          </>
        ) : (
          <OutlineButton
            label={user.pseudo ? 'Modifier mon display name' : 'Choisir un display name'}
            disabled={isSending}
            onPress={onChooseName}
          />
        )}
      </Group>

      <Group icon="mail" title="Contact">
        <CheckedInput
          label="Adresse email"
          placeholder={`${buildSettings.emailExample} (optionnel)`}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          {...field('email')}
        />
        <Input
          label="Téléphone"
          editable={false}
          value={user.phone}
          style={styles.explained}
          inputStyle={styles.readOnly}
        />
        <Note>
          Le téléphone est votre identifiant de connexion. Il ne peut pas être modifié ici.
        </Note>
        <Input
          label="Profil Facebook (optionnel)"
          placeholder="ex: fb.com/haja ou Haja Rakoto"
          autoCapitalize="none"
          {...field('facebook_profile')}
        />
      </Group>

      <Group icon="map-pin" title="Localisation">
        <Input label="Ville" {...field('city')} />
        <Input label="Adresse" placeholder="Quartier, rue, repère..." {...field('address')} />
        <Button
          look={isPinned ? 'done' : 'tinted'}
          icon="map-pin"
          endIcon={isPinned ? 'check-circle' : undefined}
          label={isPinned ? 'Position épinglée — modifier' : 'Épingler ma position sur la carte'}
          accessibilityLabel={
            isPinned
              ? 'Modifier votre position sur la carte'
              : 'Épingler votre position sur la carte'
          }
          disabled={isSending}
          onPress={onPin}
        />
      </Group>

      <Group icon="align-left" title="À propos">
        <Input
          label="Bio"
          multiline
          numberOfLines={6}
          maxLength={LONGEST_BIO}
          {...field('bio')}
          style={styles.explained}
          inputStyle={styles.bio}
        />
        <Text
          {...a11yText(`Bio : ${bioLength} caractères sur ${LONGEST_BIO}`)}
          style={[texts.fine, styles.count, bioLength >= NEARLY_FULL && texts.accent]}
        >
          {`${bioLength}/${LONGEST_BIO}`}
        </Text>
      </Group>

      <Group icon="tag" title="Préférences">
        <FieldLabel>{`Genres préférés (${genres.length}/${MOST_GENRES})`}</FieldLabel>
        <Text style={[texts.small, styles.hint]}>Aidez-nous à vous recommander des livres.</Text>
        <GenreChoice
          isRow
          chosen={genres}
          disabled={isSending}
          onChange={(preferred_genres) => form.change({ preferred_genres })}
        />
      </Group>
    </View>
  );
}

/** When an error appears while the member types, the page scrolls it out from behind the buttons below. */
function CheckedInput(props: ComponentProps<typeof Input>) {
  const place = useRef<{ focus: () => void }>(null);
  const isWrong = !!props.error;
  useEffect(() => {
    if (isWrong) place.current?.focus();
  }, [isWrong]);
  return (
    <FormPlace ref={place}>
      <Input {...props} />
    </FormPlace>
  );
}

interface GroupProps {
  icon: IconName;
  title: string;
  children: ReactNode;
}

const Group = ({ icon, title, children }: GroupProps) => (
  <View>
    <View style={styles.heading}>
      <Icon name={icon} size={14} />
      <Text {...a11yHdr(3)} style={texts.label}>
        {title}
      </Text>
      <View style={styles.rule} />
    </View>
    {children}
  </View>
);

const Note = ({ children }: { children: string }) => (
  <Text style={[texts.fine, styles.note]}>{children}</Text>
);

const styles = themedStyles(() => ({
  fields: { gap: Spacing.lg },
  heading: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginBottom: 12 },
  rule: { flex: 1, height: 1, backgroundColor: Colors.borderFaint },
  explained: { marginBottom: Spacing.xs },
  readOnly: { backgroundColor: Colors.bgCardDeep, color: Colors.textMuted, opacity: 0.85 },
  note: { marginBottom: Spacing.md, color: Colors.info, ...texts.italic },
  hint: { marginVertical: Spacing.xs },
  bio: { minHeight: 140 },
  count: { textAlign: 'right' },
}));
