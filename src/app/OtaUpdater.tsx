import { useEffect, useEffectEvent, useRef } from 'react';

import { ask } from '../feedback/ask';
import { useToast } from '../feedback/useToast';
import { useForeground } from '../hooks/useForeground';
import { updates } from '../platform/device/updates';

const BETWEEN_CHECKS_MS = 60000;
const AFTER_RETURN_MS = 800;
const BEFORE_RESTART_MS = 500;

export function OtaUpdater() {
  const { showToast } = useToast();
  const run = useRef({
    isChecking: false,
    lastCheck: 0,
    isDownloading: false,
    isDownloaded: false,
    isReminded: false,
  });
  const afterReturn = useRef<ReturnType<typeof setTimeout>>(undefined);

  const restart = async () => {
    try {
      await updates.restart();
    } catch {
      showToast("Redémarrage échoué — fermez et rouvrez l'app.", 'error', 6000);
    }
  };

  const offerRestart = () => {
    showToast('Mise à jour prête', 'success', 4000);
    ask(
      'Mise à jour prête',
      "Une nouvelle version de l'application a été téléchargée. Redémarrer maintenant pour l'appliquer ?",
      {
        no: 'Plus tard',
        yes: 'Redémarrer',
        onYes: () => setTimeout(restart, BEFORE_RESTART_MS),
        by: 'phone',
        cancelable: true,
        isAppWide: true,
      },
    );
  };

  const download = async () => {
    const state = run.current;
    if (state.isDownloaded || state.isDownloading) return;
    state.isDownloading = true;
    showToast('Téléchargement de la mise à jour…', 'info');
    state.isDownloaded = await updates.download().catch(() => false);
    state.isDownloading = false;
    if (state.isDownloaded) offerRestart();
  };

  const check = async () => {
    const state = run.current;
    if (state.isChecking || Date.now() - state.lastCheck < BETWEEN_CHECKS_MS) return;
    state.isChecking = true;
    state.lastCheck = Date.now();
    if ((await updates.check().catch(() => null))?.isAvailable) void download();
    state.isChecking = false;
  };

  const onStart = useEffectEvent(check);
  const onAvailable = useEffectEvent(download);
  useEffect(() => {
    if (!updates.isEnabled) return;
    void onStart();
    const stopListening = updates.onAvailable(() => void onAvailable());
    return () => {
      stopListening();
      clearTimeout(afterReturn.current);
    };
  }, []);

  useForeground(() => {
    const state = run.current;
    const isReminder = state.isDownloaded && !state.isReminded;
    if (isReminder) state.isReminded = true;
    clearTimeout(afterReturn.current);
    afterReturn.current = setTimeout(isReminder ? offerRestart : check, AFTER_RETURN_MS);
  }, updates.isEnabled);

  return null;
}
