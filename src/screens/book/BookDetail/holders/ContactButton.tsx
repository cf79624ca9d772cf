/*
 * Offers to contact whoever holds the book, and disappears when nobody can be contacted or the
 * book is withdrawn.
 */
import { PageButton } from '../../../../components/buttons/PageButton';
import type { ShownDetail } from '../BookDetail';

type Props = Pick<
  ShownDetail,
  'book' | 'uniqueContactableHolders' | 'handleContactHolder' | 'virtualContactLoading'
>;

/**
 * The first two holders are enough: the first decides whether there is a button, the second
 * whether its spoken label offers a choice or names the one holder.
 */
export function ContactButton({
  book,
  uniqueContactableHolders: [only, another],
  handleContactHolder,
  virtualContactLoading,
}: Props) {
  if (!only || book.withdrawal_status) return null;
  return (
    <PageButton
      look="outline"
      icon="message-circle"
      label="Contacter le détenteur"
      accessibilityLabel={
        another
          ? `Choisir un détenteur de "${book.title}" à contacter`
          : `Contacter ${only.name || 'le détenteur'} au sujet de "${book.title}"`
      }
      loading={virtualContactLoading}
      onPress={handleContactHolder}
    />
  );
}
