import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { IsbnRow, type IsbnSearch } from '../shared/IsbnRow';
import {
  ContentFields,
  EditionFields,
  GenreField,
  MainFields,
  type FieldsProps,
} from './BookFields';
import { CopiesFields } from './CopiesFields';
import { CoverPhotoField } from './CoverPhotoField';
import { FoundCard } from './FoundCard';
import type { Found } from './useNewBook';
import type { NewCopiesState } from './useNewCopies';

interface Props extends FieldsProps {
  isbn: IsbnSearch;
  found: Found | null;
  newCopies: NewCopiesState;
  publishButton: ReactNode;
  onCancel: () => void;
}

export function IsbnMode({ isbn, found, newCopies, publishButton, onCancel, ...book }: Props) {
  const { form, change } = book;
  return (
    <>
      <Card style={styles.search}>
        <Text {...a11yHdr(2)} style={texts.heading}>
          Recherche par ISBN
        </Text>
        <IsbnRow isbn={isbn} accessibilityLabel="ISBN" />
        {found && <FoundCard found={found} />}
        {!found && !isbn.isSearching && (
          <Text style={texts.small}>
            Saisissez l&apos;ISBN (13 chiffres), scannez le code-barres avec la caméra, ou appuyez
            sur la loupe.
          </Text>
        )}
      </Card>
      {found && (
        <Card>
          <MainFields form={form} change={change} />
          <EditionFields form={form} change={change} />
          <GenreField form={form} change={change} />
          <ContentFields form={form} change={change} />
          <CoverPhotoField cover={form.cover} onChange={(cover) => change({ cover })} />
          <CopiesFields newCopies={newCopies} />
          {publishButton}
          <Button look="outline" label="Annuler" onPress={onCancel} style={styles.cancel} />
        </Card>
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  search: { gap: 12 },
  cancel: { marginTop: 12 },
}));
