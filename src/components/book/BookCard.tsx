import type { Book } from '../../api/books';
import { bookFacts, type BookFacts } from './bookFacts';
import { CardFrame } from './CardFrame';
import { HeartButton } from './HeartButton';

interface Props {
  book?: Book | null;
  onPress?: () => void;
  onShowSummary?: (book: Book) => void;
  apiBase?: string;
  showWishlist?: boolean;
  wishlistHas?: boolean;
  onToggleWishlist?: (uuid: string) => void;
}

function spokenLabel(
  title: string,
  author: string,
  { withdrawal, status, distance, rating }: BookFacts,
) {
  // The service sends some distances with their unit, "km" or "m".
  const where = distance === null ? '' : ` À ${distance}${/m$/.test(`${distance}`) ? '' : ' km'}.`;
  const rated = rating > 0 ? ` Noté ${rating.toFixed(1)} sur 5.` : '';
  return `${title} par ${author}. ${withdrawal?.text ?? status}.${where}${rated}`;
}

export function BookCard({
  book,
  onPress,
  onShowSummary,
  apiBase = '',
  showWishlist = false,
  wishlistHas = false,
  onToggleWishlist,
}: Props) {
  if (!book) return null;
  const { uuid, title } = book;
  const author = book.author || 'Auteur inconnu';
  const facts = bookFacts(book);
  const { distance, place } = facts;
  return (
    <CardFrame
      book={book}
      author={author}
      facts={facts}
      distance={distance !== null && place ? `${place} · ${distance}` : distance}
      spoken={spokenLabel(title, author, facts)}
      apiBase={apiBase}
      onPress={onPress}
      onShowSummary={facts.hasSummary && onShowSummary && (() => onShowSummary(book))}
      onShowDetails={onPress}
      heart={
        showWishlist &&
        onToggleWishlist && (
          <HeartButton
            title={title}
            isWished={wishlistHas}
            onPress={() => onToggleWishlist(uuid)}
          />
        )
      }
    />
  );
}
