import { useState } from 'react';

import type { LivingBook, LivingBookText } from '../../../api/livingBooks';
import { Input } from '../../../components/inputs/Input';
import { LivingBookSheet, writtenIn, type LivingBookFormProps } from '../shared/LivingBookSheet';

interface Props extends LivingBookFormProps {
  initial: LivingBook | null;
  onConfirm: (text: LivingBookText) => void;
}

const fieldsOf = (book: LivingBook | null) => ({
  title: book?.title ?? '',
  description: book?.description ?? '',
  tags: book?.tags?.join(', ') ?? '',
  photo: book?.photo_url ?? '',
});

export function CreateBookModal({ initial, visible, submitting, onClose, onConfirm }: Props) {
  const [typed, setTyped] = useState<Partial<ReturnType<typeof fieldsOf>>>({});
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setTyped({});
  }
  // Fields that the member has not touched follow the record, if it changes while the sheet is open.
  const { title, description, tags, photo } = { ...fieldsOf(initial), ...typed };
  const change = (changes: typeof typed) => setTyped((known) => ({ ...known, ...changes }));
  const confirm = () =>
    onConfirm({
      title: title.trim(),
      description: writtenIn(description),
      // Untouched themes stay as they are, since one may hold a comma.
      tags:
        typed.tags === undefined && initial?.tags
          ? initial.tags
          : tags.split(',').flatMap((tag) => writtenIn(tag) ?? []),
      photo_url: writtenIn(photo),
    });
  return (
    <LivingBookSheet
      visible={visible}
      onClose={onClose}
      submitting={submitting}
      title="Modifier mon livre vivant"
      confirm={{
        label: 'Enregistrer',
        accessibilityLabel: 'Enregistrer',
        disabled: !title.trim(),
        onPress: confirm,
      }}
    >
      <Input
        label="Titre"
        required
        accessibilityLabel="Titre de votre livre vivant"
        placeholder="Le titre de votre histoire (ex: Mes 10 ans de pêche à Madagascar)"
        value={title}
        editable={!submitting}
        onChangeText={(text) => change({ title: text })}
      />
      <Input
        label="Description"
        accessibilityLabel="Description de votre livre vivant"
        placeholder="Décrivez en quelques phrases ce que vous allez partager…"
        multiline
        value={description}
        editable={!submitting}
        onChangeText={(text) => change({ description: text })}
      />
      <Input
        label="Thèmes / tags (séparés par des virgules)"
        accessibilityLabel="Tags de votre livre vivant"
        placeholder="voyage, pêche, traditions"
        value={tags}
        editable={!submitting}
        onChangeText={(text) => change({ tags: text })}
      />
      <Input
        label="Photo (URL, optionnel)"
        accessibilityLabel="URL d'une photo pour votre livre vivant"
        placeholder="https://…"
        keyboardType="url"
        autoCapitalize="none"
        value={photo}
        editable={!submitting}
        onChangeText={(text) => change({ photo: text })}
      />
    </LivingBookSheet>
  );
}
