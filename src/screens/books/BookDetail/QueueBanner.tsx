import type { Book } from '../../../api/books';
import { Notice } from '../../../components/notices/Notice';
import type { QueueDisplay } from './queueDisplay';

interface Props {
  queueDisplay: QueueDisplay | null;
  /** Without a `queueDisplay`, its count of waiting members shows. */
  book?: Book;
}

export function QueueBanner({ queueDisplay, book }: Props) {
  if (queueDisplay?.kind === 'available') {
    return <Notice tone="green" icon="check-circle" title="Disponible immédiatement." />;
  }
  if (queueDisplay) {
    const { position, dateStr } = queueDisplay;
    const rank = `Si vous empruntez ce livre aujourd'hui, vous serez ${position}${position === 1 ? 'er' : 'ème'} dans la file d'attente`;
    const date = dateStr ? `. Date de réception estimée : ${dateStr}.` : '';
    return (
      <Notice
        tone="warning"
        icon="users"
        title={rank + (date || '.')}
        accessibilityLabel={rank + date}
      />
    );
  }
  const waiting = book && !book.is_available ? Number(book.queue_count) || 0 : 0;
  if (waiting === 0) return null;
  return (
    <Notice
      tone="warning"
      icon="clock"
      title={`${waiting} ${waiting > 1 ? 'personnes' : 'personne'} en attente`}
    />
  );
}
