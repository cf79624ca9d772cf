/*
 * Lists a title's copies as cards under a heading that counts the free ones. The counts come from
 * the copies themselves when there are some, and otherwise from the summary.
 */
import { Text, View } from 'react-native';

import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import type { ShownDetail } from '../BookDetail';
import { isFree } from '../data/copyPlace';
import { SectionTitle } from '../SectionTitle';
import { CopyCard } from './CopyCard';

type Props = Pick<
  ShownDetail,
  'copies' | 'targetCopyUuid' | 'isAdminRole' | 'setSelectedCopy' | 'setCopyModal'
>;

/** Every copy of the title: where it is, and whether it can be had. */
export function CopiesSection({
  copies,
  targetCopyUuid,
  isAdminRole,
  setSelectedCopy,
  setCopyModal,
}: Props) {
  const list = copies?.data ?? [];
  // An empty list with a summary still gets its heading and a sentence saying that there are no
  // copies.
  if (list.length === 0 && !copies?.summary) return null;
  const free = list.length > 0 ? list.filter(isFree).length : (copies?.summary?.available ?? 0);
  // Three listed copies, two of them free, give "2 dispo / 3", whatever the summary says. The ||
  // matters here: a length of 0 must fall through to the summary's total.
  const total = list.length || (copies?.summary?.total ?? 0);
  return (
    <View style={styles.section}>
      <SectionTitle>{`Exemplaires (${free} dispo / ${total})`}</SectionTitle>
      {list.length === 0 && <Text style={styles.none}>Aucun exemplaire enregistré.</Text>}
      {list.map((copy) => (
        <CopyCard
          key={copy.uuid}
          copy={copy}
          isTarget={copy.uuid === targetCopyUuid}
          onManage={
            isAdminRole
              ? () => {
                  // The copy is chosen before the modal is asked to open, since the modal is about
                  // that copy.
                  setSelectedCopy(copy);
                  setCopyModal(true);
                }
              : undefined
          }
        />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: Spacing.sm },
  none: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14 },
}));
