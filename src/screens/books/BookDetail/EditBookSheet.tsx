import { View } from 'react-native';

import { books, type Book } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { useCoverPicker } from '../../../components/pictures/useCoverPicker';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { useForm } from '../../../hooks/useForm';
import { useSend } from '../../../hooks/useSend';
import { photoForm } from '../../../platform/device/pictures';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { BookLine } from './PageSheet';

interface Props {
  visible: boolean;
  book: Book;
  onClose: () => void;
  onChange: (changes: Partial<Book>) => void;
}

function CoverEditor({ book, onChange }: Pick<Props, 'book' | 'onChange'>) {
  const { send, isBusy } = useSend();
  const { cutter, pickCoverFromGallery } = useCoverPicker(async (picture) => {
    const answer = await send(
      async () =>
        books.uploadCover(book.uuid, await photoForm('cover', 'cover.jpg', picture, 'cover')),
      { done: 'Couverture mise à jour' },
    );
    if (!answer) return;
    const { cover_url: url, cover_external: external } = answer.data ?? {};
    onChange({
      ...(url && { cover_url: url }),
      ...(external !== undefined && { cover_external: external }),
    });
  });
  return (
    <>
      <FieldLabel>Couverture</FieldLabel>
      <View style={styles.cover}>
        <CoverImage
          cover={book}
          iconSize={24}
          accessibilityLabel={`Couverture de ${book.title}`}
          style={styles.picture}
        />
        <Button
          look="outline"
          icon="image"
          label="Changer la couverture"
          busyLabel="Chargement…"
          loading={isBusy()}
          onPress={pickCoverFromGallery}
          style={styles.half}
        />
      </View>
      {cutter}
    </>
  );
}

const textsOf = (book: Book) => ({
  title: book.title ?? '',
  author: book.author ?? '',
  genre: book.genre ?? '',
  description: book.description ?? '',
  language: book.language ?? '',
  publisher: book.publisher ?? '',
  published_year: String(book.published_year || ''),
  pages: String(book.pages || ''),
  condition_state: book.condition_state || 'Bon état',
});

/** An emptied number is sent as "", and one that cannot be read as null. */
const numberIn = (text: string) => (text === '' ? '' : parseInt(text, 10) || null);

const fieldsOf = (texts: ReturnType<typeof textsOf>) => ({
  ...texts,
  published_year: numberIn(texts.published_year),
  pages: numberIn(texts.pages),
});
const savedFields = (book: Book) => fieldsOf(textsOf(book));

export function EditBookSheet({ visible, book, onChange, onClose }: Props) {
  const { send } = useSend();
  const { field, submit, reset, isDirty, isSending } = useForm({ start: textsOf(book) });
  const close = () => {
    reset();
    onClose();
  };

  const save = async () => {
    const isSaved = await submit(async (form) => {
      const edit = { before: book, typed: fieldsOf(form), fieldsOf: savedFields };
      const answer = await send(() => books.update(book.uuid, edit), { done: 'Livre modifié' });
      if (answer?.saved) onChange(answer.saved);
      return answer;
    });
    if (isSaved) close();
  };
  return (
    <FormSheet
      visible={visible}
      title="Modifier le livre"
      maxHeight="90%"
      isEdited={isDirty}
      onClose={close}
      confirm={{
        needsNetwork: true,
        icon: 'check',
        label: 'Enregistrer',
        confirmFlex: 1,
        busyLabel: 'Enregistrement…',
        accessibilityLabel: 'Enregistrer les modifications du livre',
        loading: isSending,
        onPress: save,
      }}
    >
      <BookLine title={book.title} />
      <CoverEditor book={book} onChange={onChange} />
      <Input label="Titre" {...field('title')} style={layout.field} />
      <Input label="Auteur" {...field('author')} style={layout.field} />
      <Input label="Genre" {...field('genre')} style={layout.field} />
      <Input
        multiline
        label="Résumé"
        {...field('description')}
        style={layout.field}
        inputStyle={styles.summary}
      />
      <Input label="Éditeur" {...field('publisher')} style={layout.field} />
      <View style={layout.columns}>
        <Input
          label="Année"
          keyboardType="numeric"
          {...field('published_year')}
          style={styles.half}
        />
        <Input label="Pages" keyboardType="numeric" {...field('pages')} style={styles.half} />
      </View>
      <View style={layout.columns}>
        <Input label="Langue" {...field('language')} style={styles.half} />
        <Input label="État" {...field('condition_state')} style={styles.half} />
      </View>
      <View style={layout.columns}>
        <FixedField label="ISBN-13" value={book.isbn} />
        <FixedField label="ISBN-10" value={book.isbn10} />
      </View>
    </FormSheet>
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
  summary: { minHeight: 80 },
  half: { flex: 1, marginBottom: 0 },
  // Thirteen digits fit into half of a small phone's width.
  fixed: { paddingHorizontal: 10, color: Colors.textFaint },
}));
