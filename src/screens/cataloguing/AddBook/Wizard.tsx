import { useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { StepDots } from '../../../components/figures/StepDots';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Card } from '../../../components/lists/Card';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { a11yHdr } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { IsbnRow, type IsbnSearch } from '../shared/IsbnRow';
import {
  ContentFields,
  EditionFields,
  GenreField,
  MainFields,
  type FieldsProps,
} from './BookFields';
import { BookRecap } from './BookRecap';
import { CopiesFields } from './CopiesFields';
import { CoverPhotoField } from './CoverPhotoField';
import { FoundCard } from './FoundCard';
import { validateStep, type StepErrors } from './newBook';
import type { Found } from './useNewBook';
import type { NewCopiesState } from './useNewCopies';

const STEPS = [
  ['Informations principales', 'Titre, auteur, genre — ISBN facultatif.'],
  ['Détails', 'Année, pages, langue, résumé, tags.'],
  ['Couverture & exemplaires', "Photo, nombre d'exemplaires, localisation."],
  ['Vérification', 'Vérifiez puis publiez le livre.'],
] as const;
const LAST_STEP = STEPS.length - 1;

interface Props extends FieldsProps {
  step: number;
  onStep: (step: number) => void;
  isbn: IsbnSearch;
  found: Found | null;
  newCopies: NewCopiesState;
  publishButton: ReactNode;
  onCancel: () => void;
}

export function Wizard({ step, onStep, newCopies, publishButton, onCancel, ...book }: Props) {
  const { form, change } = book;
  const [showsErrors, setShowsErrors] = useState(false);
  const found = validateStep(step, form, newCopies.copies);
  const errors = showsErrors ? found : {};
  const [title, description] = STEPS[step] ?? STEPS[0];

  const moveTo = (next: number) => {
    void haptic('select');
    onStep(next);
  };
  const goOn = () => {
    if (Object.keys(found).length === 0) moveTo(step + 1);
    else {
      void haptic('warning');
      setShowsErrors(true);
    }
  };
  return (
    <>
      <View style={styles.head}>
        <StepDots current={step} total={STEPS.length} />
        <Text style={texts.small}>{`Étape ${step + 1} sur ${STEPS.length}`}</Text>
        <Text {...a11yHdr(2)} style={[texts.title, texts.centred]}>
          {title}
        </Text>
        <Text style={[texts.muted, texts.centred]}>{description}</Text>
      </View>
      <Card style={styles.card}>
        {step === 0 && <FirstStep {...book} errors={errors} />}
        {step === 1 && (
          <>
            <EditionFields form={form} change={change} />
            <ContentFields form={form} change={change} />
          </>
        )}
        {step === 2 && (
          <>
            <CoverPhotoField cover={form.cover} onChange={(cover) => change({ cover })} />
            <CopiesFields newCopies={newCopies} error={errors.copyLocation} />
          </>
        )}
        {step === LAST_STEP && (
          <BookRecap isbn={book.isbn.text} form={form} newCopies={newCopies} />
        )}
      </Card>
      {step === LAST_STEP ? (
        publishButton
      ) : (
        <Button label="Continuer" accessibilityLabel="Passer à l'étape suivante" onPress={goOn} />
      )}
      {step === 0 ? (
        <Button
          look="outline"
          label="Annuler"
          accessibilityLabel="Annuler et quitter"
          onPress={onCancel}
        />
      ) : (
        <Button
          look="outline"
          label="Retour"
          accessibilityLabel="Retour à l'étape précédente"
          onPress={() => moveTo(step - 1)}
        />
      )}
    </>
  );
}

type FirstStepProps = Pick<Props, 'isbn' | 'found' | keyof FieldsProps> & {
  errors: StepErrors;
};

function FirstStep({ isbn, found, form, change, errors }: FirstStepProps) {
  const isLocked = isbn.isSearching;
  return (
    <>
      <InfoBanner variant="warning" message="Saisie manuelle · Les champs * sont obligatoires" />
      <View style={styles.isbn}>
        <FieldLabel>ISBN (optionnel)</FieldLabel>
        <IsbnRow isbn={isbn} accessibilityLabel="ISBN (optionnel)" searchOnLeaving />
        {found && !isbn.isSearching && <FoundCard found={found} isShort />}
        {!found && !isbn.isSearching && (
          <Text style={texts.small}>
            Optionnel : saisissez l&apos;ISBN (ou scannez le code-barres) pour pré-remplir
            automatiquement les champs ci-dessous.
          </Text>
        )}
      </View>
      <View style={isLocked && styles.locked}>
        {isbn.isSearching && (
          <View style={styles.searching}>
            <Spinner />
            <Text style={texts.small}>Recherche du livre…</Text>
          </View>
        )}
        <MainFields form={form} change={change} errors={errors} isLocked={isLocked} />
        <GenreField form={form} change={change} isLocked={isLocked} />
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.xs },
  card: { paddingBottom: 0 },
  isbn: { gap: Spacing.sm, marginVertical: Spacing.md },
  locked: { opacity: 0.4, pointerEvents: 'none' },
  searching: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginBottom: 12 },
}));
