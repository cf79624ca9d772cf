import { Text, View } from 'react-native';

import { Card } from '../../../../components/lists/Card';
import { GoldButton } from '../../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../../components/buttons/OutlineButton';
import { a11yHdr } from '../../../../utils/a11y';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { ContentFields } from '../fields/ContentFields';
import { CopiesFields } from '../fields/CopiesFields';
import { CoverField } from '../fields/CoverField';
import { EditionFields } from '../fields/EditionFields';
import { PublishButton } from '../PublishButton';
import { LAST_STEP, type AddBook } from '../useAddBook';
import { FirstStep } from './FirstStep';
import { StepDots } from '../../../../components/figures/StepDots';
import { Summary } from './Summary';

const STEPS = [
  ['Informations principales', 'Titre, auteur, genre — ISBN facultatif.'],
  ['Détails', 'Année, pages, langue, résumé, tags.'],
  ['Couverture & exemplaires', "Photo, nombre d'exemplaires, localisation."],
  ['Vérification', 'Vérifiez puis publiez le livre.'],
] as const;

interface Props {
  addBook: AddBook;
  onCancel: () => void;
}

/** The book written down by hand, step by step. */
export function Wizard({ addBook, onCancel }: Props) {
  const { step, form, change, newCopies, errors, goOn, goBack } = addBook;
  const [title, description] = STEPS[step] ?? STEPS[0];
  return (
    <>
      <View style={styles.head}>
        <StepDots current={step} total={STEPS.length} />
        <Text style={styles.count}>{`Étape ${step + 1} sur ${STEPS.length}`}</Text>
        <Text {...a11yHdr(2)} style={styles.title}>
          {title}
        </Text>
        <Text style={styles.description}>{description}</Text>
      </View>
      <Card style={styles.card}>
        {step === 0 && <FirstStep addBook={addBook} />}
        {step === 1 && (
          <>
            <EditionFields form={form} change={change} />
            <ContentFields form={form} change={change} />
          </>
        )}
        {step === 2 && (
          <>
            <CoverField cover={form.cover} onChange={(cover) => change({ cover })} />
            <CopiesFields newCopies={newCopies} error={errors.copyLocation} />
          </>
        )}
        {step === LAST_STEP && <Summary addBook={addBook} />}
      </Card>
      {step === LAST_STEP ? (
        <PublishButton addBook={addBook} />
      ) : (
        <GoldButton
          label="Continuer"
          accessibilityLabel="Passer à l'étape suivante"
          onPress={goOn}
        />
      )}
      {step === 0 ? (
        <OutlineButton label="Annuler" accessibilityLabel="Annuler et quitter" onPress={onCancel} />
      ) : (
        <OutlineButton
          label="Retour"
          accessibilityLabel="Retour à l'étape précédente"
          onPress={goBack}
        />
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  head: { alignItems: 'center', gap: Spacing.xs },
  count: {
    marginTop: Spacing.xs,
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
  },
  title: {
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 20,
    lineHeight: 27,
    textAlign: 'center',
  },
  description: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  // Every field brings the room below it.
  card: { marginBottom: 0, paddingBottom: 0 },
}));
