import { View } from 'react-native';

import { CoverImage } from '../../../../components/book/CoverImage';
import { FieldLabel } from '../../../../components/inputs/FieldLabel';
import { Input } from '../../../../components/inputs/Input';
import { OutlineButton } from '../../../../components/buttons/OutlineButton';
import { PageButton } from '../../../../components/buttons/PageButton';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing } from '../../../../theme/tokens';
import type { EditForm, ShownDetail } from '../BookDetail';
import { PageSheet } from '../PageSheet';

/** The title's own record and its cover. */
export function EditSheet({ detail }: { detail: ShownDetail }) {
  const { book } = detail;
  const close = () => detail.setEditModal(false);
  return (
    <PageSheet
      visible={detail.editModal}
      title="Modifier le livre"
      bookTitle={book.title}
      onClose={close}
    >
      <FieldLabel>Couverture</FieldLabel>
      <View style={styles.cover}>
        <CoverImage
          coverExternal={book.cover_external}
          coverUrl={book.cover_url}
          iconSize={24}
          accessibilityLabel={`Couverture de ${book.title}`}
          style={styles.picture}
        />
        <PageButton
          look="outline"
          icon="image"
          label="Changer la couverture"
          busyLabel="Chargement…"
          loading={detail.coverLoading}
          onPress={detail.handlePickCover}
          style={styles.half}
        />
      </View>
      <Fields {...detail} />
      <View style={styles.pair}>
        <OutlineButton label="Annuler" onPress={close} style={styles.half} />
        <PageButton
          needsNetwork
          icon="check"
          label="Enregistrer"
          busyLabel="Enregistrement…"
          accessibilityLabel="Enregistrer les modifications du livre"
          loading={detail.editLoading}
          onPress={detail.handleEditSave}
          style={styles.half}
        />
      </View>
    </PageSheet>
  );
}

function Fields({
  book,
  editForm,
  setEditForm,
}: Pick<ShownDetail, 'book' | 'editForm' | 'setEditForm'>) {
  const bind = (name: keyof EditForm) => ({
    value: editForm[name],
    onChangeText: (text: string) => setEditForm((form) => ({ ...form, [name]: text })),
  });
  return (
    <>
      <Input label="Titre" {...bind('title')} style={styles.field} />
      <Input label="Auteur" {...bind('author')} style={styles.field} />
      <Input label="Genre" {...bind('genre')} style={styles.field} />
      <Input
        multiline
        label="Résumé"
        {...bind('description')}
        style={styles.field}
        inputStyle={styles.summary}
      />
      <Input label="Éditeur" {...bind('publisher')} style={styles.field} />
      <View style={styles.pair}>
        <Input label="Année" keyboardType="numeric" {...bind('published_year')} style={styles.half} />
        <Input label="Pages" keyboardType="numeric" {...bind('pages')} style={styles.half} />
      </View>
      <View style={styles.pair}>
        <Input label="Langue" {...bind('language')} style={styles.half} />
        <Input label="État" {...bind('condition_state')} style={styles.half} />
      </View>
      <View style={styles.pair}>
        <FixedField label="ISBN-13" value={book.isbn} />
        <FixedField label="ISBN-10" value={book.isbn10} />
      </View>
    </>
  );
}

const FixedField = ({ label, value }: { label: string; value?: string | null }) => (
  <Input
    label={label}
    editable={false}
    value={value || 'N/A'}
    style={styles.half}
    inputStyle={styles.fixed}
  />
);

const styles = themedStyles(() => ({
  cover: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md },
  picture: { width: 60, height: 84, borderRadius: 6 },
  field: { marginBottom: 0 },
  summary: { height: 80 },
  pair: { flexDirection: 'row', gap: Spacing.sm },
  half: { flex: 1, marginBottom: 0 },
  // Thirteen digits in half of a small phone's width.
  fixed: { color: Colors.textFaint, fontSize: 13 },
}));
