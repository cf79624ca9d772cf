import { Text, View } from 'react-native';

import { mediaAddress } from '../../../api/client/mediaAddress';
import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { WholeWords } from '../../../components/texts/WholeWords';
import { useToast } from '../../../feedback/useToast';
import type { LanguageCode } from '../../../i18n/LanguageProvider';
import { a11yHidden } from '../../../platform/a11y';
import {
  askForCamera,
  askForGallery,
  pickPicture,
  takePicture,
} from '../../../platform/device/pictures';
import { Picture } from '../../../platform/views/Picture';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing } from '../../../theme/tokens';
import { GenreChoice } from '../Profile/GenreChoice';
import { MOST_GENRES } from '../Profile/profileForm';
import { LONGEST_BIO, LONGEST_CITY, type WizardEntries } from './wizardEntries';

interface StepProps {
  entries: WizardEntries;
  onChange: (changes: Partial<WizardEntries>) => void;
}

const Hint = ({ children }: { children: string }) => (
  <Text style={[texts.small, texts.centred]}>{children}</Text>
);

export function PhotoStep({
  entries,
  onChange,
  avatarUrl,
}: StepProps & { avatarUrl?: string | null }) {
  const { showToast } = useToast();
  const address = entries.photo?.uri ?? mediaAddress(avatarUrl);

  const pick = async (ask: () => Promise<boolean>, refusal: string, open: typeof pickPicture) => {
    if (!(await ask())) {
      showToast(refusal, 'error');
      return;
    }
    const picture = await open({ crop: [1, 1], quality: 0.8 }).catch(
      () => void showToast('Photo indisponible', 'error'),
    );
    if (picture) onChange({ photo: picture });
  };
  return (
    <>
      <View {...a11yHidden} style={styles.photo}>
        <Icon name="user" size={56} color={Colors.textMuted} />
        {address && <Picture source={address} />}
      </View>
      <View style={layout.columns}>
        <OutlineButton
          icon="camera"
          label="Caméra"
          accessibilityLabel="Prendre une photo avec la caméra"
          onPress={() => pick(askForCamera, 'Accès à la caméra refusé', takePicture)}
          style={layout.fill}
        />
        <OutlineButton
          icon="image"
          label="Galerie"
          accessibilityLabel="Choisir une photo dans la galerie"
          onPress={() => pick(askForGallery, 'Accès à la galerie refusé', pickPicture)}
          style={layout.fill}
        />
      </View>
      <Hint>Une photo de profil aide les autres membres à vous reconnaître.</Hint>
    </>
  );
}

export const BioStep = ({ entries: { bio }, onChange }: StepProps) => (
  <>
    <View>
      <Input
        multiline
        numberOfLines={5}
        value={bio}
        onChangeText={(text) => onChange({ bio: text })}
        // The stored bio may be longer, and a phone would cut it.
        maxLength={Math.max(LONGEST_BIO, bio.length)}
        placeholder="Ex : Passionné de romans historiques et de poésie malgache…"
        accessibilityLabel="Bio (300 caractères maximum)"
        style={layout.field}
        inputStyle={styles.bio}
      />
      <Text
        style={[texts.fine, styles.count, bio.length > LONGEST_BIO && { color: Colors.danger }]}
      >
        {`${bio.length}/${LONGEST_BIO}`}
      </Text>
    </View>
    <Hint>
      La bio apparaît sur votre profil public et aide à tisser des liens avec d&apos;autres
      lecteurs.
    </Hint>
  </>
);

export const GenresStep = ({ entries: { genres }, onChange }: StepProps) => (
  <>
    <Text style={texts.medium}>{`${genres.length}/${MOST_GENRES} sélectionnés`}</Text>
    <GenreChoice chosen={genres} onChange={(next) => onChange({ genres: next })} />
    <Hint>Vos genres favoris alimentent le moteur de recommandation.</Hint>
  </>
);

interface CityProps extends StepProps {
  isLocating: boolean;
  onLocate: () => Promise<void>;
}

export const CityStep = ({
  entries: { city, position },
  onChange,
  isLocating,
  onLocate,
}: CityProps) => (
  <>
    <Input
      label="Ville"
      value={city}
      onChangeText={(text) => onChange({ city: text })}
      maxLength={Math.max(LONGEST_CITY, city.length)}
      placeholder="Ex : Antananarivo, Toamasina…"
      style={layout.field}
    />
    <Button
      look={position ? 'done' : 'outline'}
      icon="map-pin"
      endIcon={position ? 'check-circle' : undefined}
      label={position ? 'Position épinglée — modifier' : 'Épingler ma position GPS'}
      busyLabel="Localisation…"
      accessibilityLabel={isLocating ? 'Localisation en cours' : 'Épingler ma position GPS'}
      loading={isLocating}
      onPress={onLocate}
    />
    <Hint>La position aide à trouver des livres et des relais près de chez vous.</Hint>
  </>
);

const LANGUAGES: { code: LanguageCode; label: string; isSoon?: boolean }[] = [
  { code: 'fr', label: 'Français' },
  { code: 'mg', label: 'Malagasy', isSoon: true },
  { code: 'en', label: 'English', isSoon: true },
];

export const LanguageStep = ({ entries: { lang }, onChange }: StepProps) => (
  <>
    <View style={layout.columns}>
      {LANGUAGES.map(({ code, label, isSoon = false }) => {
        const isChosen = code === lang;
        const name = isSoon ? `${label} — bientôt disponible` : `Choisir ${label}`;
        return (
          <Touch
            key={code}
            label={name}
            isChosen={isChosen}
            disabled={isSoon}
            onPress={() => onChange({ lang: code })}
            style={[styles.language, isChosen && styles.chosen, isSoon && styles.soon]}
          >
            <WholeWords style={[texts.medium, isChosen && texts.accent]}>{label}</WholeWords>
            {isSoon && <Text style={texts.fine}>Bientôt</Text>}
          </Touch>
        );
      })}
    </View>
    <Hint>
      Malagasy & English — traduction en cours. Seul le français est actuellement disponible.
    </Hint>
  </>
);

const styles = themedStyles(() => ({
  photo: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 140,
    height: 140,
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: Colors.gold,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCardDeep,
  },
  bio: { height: 130 },
  count: { marginTop: Spacing.xs, textAlign: 'right' },
  language: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 64,
    padding: Spacing.xs,
    ...frame(),
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  soon: { opacity: 0.4 },
}));
