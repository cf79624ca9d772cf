import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import type { User } from '../../../api/auth';
import { useProfileEdit } from '../../../app/ProfileEditProvider';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useForm } from '../../../hooks/useForm';
import { askBeforeTabCloses } from '../../../platform/input/tabClosing';
import {
  changesOf,
  isPseudoRefused,
  problemsOf,
  valuesOf,
  type ProfileValues,
} from './profileForm';
import { useSaveProfile } from './useSaveProfile';

export type ProfileForm = ReturnType<typeof useProfileForm>;

/**
 * Fields that the member has not touched follow the record: the wizard, the display name and a
 * pinned position change it too.
 */
export function useProfileForm(user: User) {
  const { showToast } = useToast();
  const saveProfile = useSaveProfile();
  const [isEditing, setEditing] = useState(false);
  const form = useForm({ start: valuesOf(user) });
  const { values } = form;
  const changes = changesOf(values, user);
  const problems = isEditing ? problemsOf(values, user) : {};
  const hasChanges = isEditing && Object.keys(changes).length > 0;
  useEditingMark(isEditing);
  useEffect(() => (hasChanges ? askBeforeTabCloses() : undefined), [hasChanges]);

  const save = async () => {
    if ('pseudo' in changes && isPseudoRefused(values)) {
      showToast(
        'Le pseudo doit faire entre 3 et 50 caractères (lettres, chiffres, espaces, tirets, underscores, points et apostrophes).',
        'error',
      );
      return;
    }
    const isSaved = await form.submit(() =>
      saveProfile(changes, { done: 'Profil mis à jour', failure: () => 'Erreur réseau' }),
    );
    if (isSaved) setEditing(false);
  };

  const close = () => {
    form.reset();
    setEditing(false);
  };
  const beforeLeaving = (leave: () => void) => {
    if (!hasChanges) {
      leave();
      return;
    }
    ask(
      'Modifications non enregistrées',
      'Voulez-vous vraiment quitter le mode édition ? Vos modifications non enregistrées seront perdues.',
      {
        no: "Continuer l'édition",
        yes: 'Quitter sans enregistrer',
        onYes: () => {
          close();
          leave();
        },
        isDestructive: true,
        by: 'phone',
      },
    );
  };

  const [gate] = useState(createGate);
  useEffect(() => gate.keep(beforeLeaving));

  return {
    ...form,
    field: (name: keyof ProfileValues) => ({
      ...form.field(name),
      error: problems[name],
    }),
    nameProblem: problems.name,
    isEditing,
    hasChanges,
    canSave: hasChanges && !form.isSending && Object.keys(problems).length === 0,
    edit: () => setEditing(true),
    leave: () => beforeLeaving(close),
    beforeLeaving: gate.pass,
    save,
  };
}

/**
 * `pass` stays the same function while `beforeLeaving` changes with each letter: the settings,
 * which hold it, are not drawn again.
 */
function createGate() {
  let latest = (leave: () => void) => leave();
  return {
    keep: (next: typeof latest) => {
      latest = next;
    },
    pass: (leave: () => void) => latest(leave),
  };
}

/** Hides the round button over the tab bar while the form is open. */
function useEditingMark(isEditing: boolean) {
  const isFocused = useIsFocused();
  const { setIsProfileEditing } = useProfileEdit();
  const mark = useEffectEvent(setIsProfileEditing);
  useEffect(() => {
    mark(isEditing && isFocused);
    return () => mark(false);
  }, [isEditing, isFocused]);
}
