import { adminBorrows, type BorrowFilter } from '../../../api/adminBorrows';
import { answerOrThrow } from '../../../api/client/queryClient';
import { getToken } from '../../../api/client/session';
import { getApiBase } from '../../../api/client/transport';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { failureText } from '../../../hooks/useSend';
import { openPdf } from '../../../platform/device/openPdf';
import { frenchSpacing } from '../../../utils/frenchSpacing';

const OPENED = 'PDF ouvert dans le navigateur. Utilisez « Partager » pour le sauvegarder.';

const isPdf = (bytes: ArrayBuffer) =>
  String.fromCharCode(...new Uint8Array(bytes).subarray(0, 5)) === '%PDF-';

async function load(filter: BorrowFilter): Promise<ArrayBuffer> {
  const { data } = await answerOrThrow(() => adminBorrows.report(filter), '');
  if (!data || !isPdf(data)) throw new Error('This is no PDF.');
  return data;
}

const NOT_OPENED = "Impossible d'ouvrir le PDF. Vérifiez votre connexion ou reconnectez-vous.";

export function useReport() {
  const { showToast } = useToast();
  const [isExporting, run] = useBusy();
  const exportPdf = (filter: BorrowFilter) => {
    if (!getApiBase()) return showToast('Configuration serveur manquante.', 'error');
    return run(async () => {
      if (!(await getToken())) {
        return showToast('Session expirée. Veuillez vous reconnecter.', 'error');
      }
      try {
        const isShown = await openPdf(() => load(filter), 'emprunts.pdf');
        if (isShown) {
          showToast(frenchSpacing(OPENED));
        } else {
          showToast("Aucune application capable d'ouvrir un PDF n'est installée.", 'error');
        }
      } catch (error) {
        showToast(
          failureText(error, () => NOT_OPENED),
          'error',
        );
      }
    });
  };
  return { isExporting, exportPdf };
}
