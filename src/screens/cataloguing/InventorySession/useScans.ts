import { useRef, useState } from 'react';

import type { Condition } from '../../../api/books';
import { cataloguing } from '../../../api/cataloguing';
import { useToast } from '../../../feedback/useToast';
import { useFailureToast } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';
import type { useInventory } from './useInventory';

/** The camera reads the same code many times: within three seconds it counts once. */
const SAME_READ_MS = 3000;
const MOST_RECENT = 5;
const MOST_COPIES = 50;

export interface RecentScan {
  session: string;
  isbn: string;
  title: string | null;
  status: string;
  condition: Condition;
  copies: number;
  /** When it was scanned; its key in the list. */
  ts: number;
}

export function useScans({
  session,
  run,
  reload,
}: Pick<ReturnType<typeof useInventory>, 'session' | 'run' | 'reload'>) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [condition, setCondition] = useState<Condition>('Bon état');
  const [copies, setCopies] = useState(1);
  const [recent, setRecent] = useState<RecentScan[]>([]);
  const [typed, setTyped] = useState('');
  const lastRead = useRef({ text: '', at: 0 });

  /** Gives false when no answer came. */
  const scan = async (isbn: string): Promise<boolean> => {
    if (!session) return false;
    const answer = await cataloguing
      .scan(session.uuid, { isbn, conditionState: condition, copyCount: copies })
      .catch((error: unknown) => error as Error);
    if (answer instanceof Error) {
      tellFailure(answer);
      // The scan may have counted: perhaps only its answer was lost.
      void reload();
      return false;
    }
    const { success, bookTitle, message } = answer;
    const status = answer.status || (success ? 'created' : 'error');
    // An unknown ISBN is accepted too, but adds no book.
    if (success && !bookTitle) showToast(message || 'ISBN non reconnu', 'warning');
    else if (success) showToast(`${bookTitle} ajouté`, 'success');
    else showToast(message || 'Erreur', status === 'duplicate' ? 'warning' : 'error');

    const entry = {
      session: session.uuid,
      isbn,
      title: bookTitle || null,
      status,
      condition,
      copies,
      ts: Date.now(),
    };
    setRecent((others) => [entry, ...others].slice(0, MOST_RECENT));
    await reload();
    return true;
  };

  const onRead = (text: string) => {
    const last = lastRead.current;
    if (text === last.text && Date.now() - last.at < SAME_READ_MS) return;
    void run(async () => {
      lastRead.current = { text, at: Date.now() };
      void haptic('success');
      await scan(text);
      // On a slow network the book still lies before the camera when the answer comes.
      lastRead.current.at = Date.now();
    });
  };

  const addTyped = () => {
    const isbn = typed.trim();
    if (!isbn) return;
    void run(async () => {
      const isAnswered = await scan(isbn);
      // The member may be typing the next one already.
      if (isAnswered) setTyped((now) => (now === typed ? '' : now));
    });
  };

  return {
    condition,
    setCondition,
    copies,
    changeCopies: (step: number) =>
      setCopies((count) => Math.min(Math.max(count + step, 1), MOST_COPIES)),
    // The books of an abandoned session have left the catalogue.
    recent: recent.filter((entry) => entry.session === session?.uuid),
    forget: (ts: number) => setRecent((all) => all.filter((entry) => entry.ts !== ts)),
    typed,
    setTyped,
    onRead,
    addTyped,
  };
}

export type Scans = ReturnType<typeof useScans>;
