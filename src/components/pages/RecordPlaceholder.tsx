import type { ReactNode } from 'react';

import { Button } from '../buttons/Button';
import { Page } from './Page';
import { isAwaited, RecordNotice, type RecordNoticeProps } from './RecordNotice';
import { useLeavePage } from './useLeavePage';

interface Props extends RecordNoticeProps {
  title: string;
  /** Takes the waiting mark's place: a placeholder in the page's own shape. */
  children?: ReactNode;
}

/**
 * Stands in the place of a page that shows one record, until that has come: a way back at once, and the
 * reason when it does not come. Also takes the place of a record that was deleted while it was open.
 */
export function RecordPlaceholder({ title, children, ...notice }: Props) {
  const leave = useLeavePage();
  return (
    <Page title={title} right={false}>
      {children && isAwaited(notice.record) ? (
        children
      ) : (
        <RecordNotice {...notice}>
          <Button label="Retour" onPress={leave} />
        </RecordNotice>
      )}
    </Page>
  );
}
