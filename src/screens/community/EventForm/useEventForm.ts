import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { serviceTime } from '../../../api/client/clock';
import { failureOf } from '../../../api/client/errors';
import { events, type Event } from '../../../api/events';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { useForm } from '../../../hooks/useForm';
import { useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { fieldsOf, inputOf, isWritten, problemsOf } from './eventForm';
import { photosForm, type NewPhoto } from './photosForm';

const savedFields = (event: Partial<Event>) => inputOf(fieldsOf(event));

/** Leaves time to read the toast. */
const CLOSING_DELAY_MS = { saved: 1200, deleted: 0 };

export function useEventForm(event: Event | null) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [photos, setPhotos] = useState<NewPhoto[]>([]);
  /** The event as saved from here: when only its photos are refused, the next press must not create it again. */
  const [known, setKnown] = useState<Partial<Event> | null>(event);
  const [isPreparing, preparePhotos] = useBusy();
  const [isUploading, setUploading] = useState(false);
  const [outcome, setOutcome] = useState<keyof typeof CLOSING_DELAY_MS | null>(null);
  const check = (fields: ReturnType<typeof fieldsOf>) => problemsOf(fields, !event, serviceTime());
  const form = useForm({ start: fieldsOf(event), check });
  const uuid = known?.uuid;

  const closePage = useLeaveGuard({
    isDirty: !outcome && isWritten(form.values),
    isSending: form.isSending || isBusy(),
  });
  const closeWithEvent = useCloseWithEvent(uuid);
  useClosePageIn(
    outcome && CLOSING_DELAY_MS[outcome],
    outcome === 'deleted' ? closeWithEvent : closePage,
  );

  const saveText = async (): Promise<string | undefined> => {
    const input = inputOf(form.values);
    if (known && uuid) {
      const edit = { before: known, typed: input, fieldsOf: savedFields };
      const answer = await send(() => events.update(uuid, edit), { done: 'Événement mis à jour' });
      if (answer) setKnown({ ...known, ...input });
      return answer ? uuid : undefined;
    }
    const answer = await send(() => events.create(input), { done: 'Événement créé !' });
    if (answer) setKnown({ ...input, uuid: answer.data?.uuid });
    return answer?.data?.uuid;
  };

  const savePhotos = async (eventUuid: string): Promise<boolean> => {
    if (photos.length === 0) return true;
    setUploading(true);
    let isLost = false;
    const answer = await send(async () => {
      const parts = await photosForm(photos, !event);
      return events.addPhotos(eventUuid, parts).catch((error) => {
        isLost = failureOf(error) === 'unknown';
        throw error;
      });
    });
    setUploading(false);
    // After a lost answer the form closes too: only the event's page shows whether the photos have arrived.
    return !!answer || isLost;
  };

  const save = async () => {
    const [problem] = Object.values(check(form.values));
    if (problem) showToast(problem, 'error');
    const isSaved = await form.submit(async () => {
      const saved = await saveText();
      return !!saved && savePhotos(saved);
    });
    if (isSaved) setOutcome('saved');
  };

  const remove = async () => {
    const answer = await send(() => events.remove(uuid!), {
      key: 'delete',
      done: 'Événement supprimé',
      refusal: 'Erreur lors de la suppression',
    });
    if (answer) setOutcome('deleted');
  };
  const askToRemove = () => {
    const name = form.values.title ? `« ${form.values.title} »` : 'cet événément';
    ask(
      "Supprimer l'événement",
      `Voulez-vous vraiment supprimer ${name} ? Cette action est irrversible.`,
      { yes: 'Supprimer', onYes: remove, isDestructive: true },
    );
  };

  return {
    form,
    photos,
    setPhotos,
    isPreparing,
    preparePhotos,
    isUploading,
    isClosed: form.isSending || isBusy() || !!outcome,
    save,
    askToRemove,
  };
}

/** Closes the form, and also the page beneath it when that shows the deleted event. */
function useCloseWithEvent(uuid?: string) {
  const navigation = useNavigation();
  const { key } = useRoute();
  return () => {
    const state = navigation.getState();
    const below = state?.routes[state.routes.findIndex((route) => route.key === key) - 1];
    const shown = below?.name === 'EventDetail' && (below.params as { uuid?: string }).uuid;
    navigation.dispatch({
      ...StackActions.pop(uuid && shown === uuid ? 2 : 1),
      source: key,
      target: state?.key,
    });
  };
}
