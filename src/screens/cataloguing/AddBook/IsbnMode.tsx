import { Text } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { IsbnRow } from '../shared/IsbnRow';
import { ContentFields } from './fields/ContentFields';
import { CopiesFields } from './fields/CopiesFields';
import { CoverField } from './fields/CoverField';
import { EditionFields } from './fields/EditionFields';
import { GenreField } from './fields/GenreField';
import { MainFields } from './fields/MainFields';
import { FoundCard } from './FoundCard';
import { PublishButton } from './PublishButton';
import type { AddBook } from './useAddBook';

interface Props {
  addBook: AddBook;
  onCancel: () => void;
}

/** The book is found by its ISBN first; the form then stands there filled in. */
export function IsbnMode({ addBook, onCancel }: Props) {
  const { isbn, found, form, change, newCopies } = addBook;
  return (
    <>
      <Card style={styles.search}>
        <Text {...a11yHdr(2)} style={styles.title}>
          Recherche par ISBN
        </Text>
        <IsbnRow isbn={isbn} accessibilityLabel="ISBN" />
        {found && <FoundCard found={found} />}
        {!found && !isbn.isSearching && (
          <Text style={styles.hint}>
            Saisissez l&apos;ISBN (13 chiffres), scannez le code-barres avec la caméra, ou appuyez
            sur la loupe.
          </Text>
        )}
      </Card>
      {found && (
        <Card style={styles.form}>
          <MainFields form={form} change={change} />
          <EditionFields form={form} change={change} />
          <GenreField form={form} change={change} />
          <ContentFields form={form} change={change} />
          <CoverField cover={form.cover} onChange={(cover) => change({ cover })} />
          <CopiesFields newCopies={newCopies} />
          <PublishButton addBook={addBook} />
          <OutlineButton label="Annuler" onPress={onCancel} style={styles.cancel} />
        </Card>
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  search: { gap: 12, marginBottom: 0 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 18, lineHeight: 24 },
  hint: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  form: { marginBottom: 0 },
  cancel: { marginTop: 12 },
}));
