import type { ReactNode } from 'react';

import { Button } from '../buttons/Button';
import { Page } from './Page';
import { isAwaited, RecordNotice, type RecordNoticeProps } from './RecordNotice';
import { useLeavePage } from './useLeavePage';

interface Props extends RecordNoticeProps {
  title?: string;
  /** A placeholder in the page's own shape, in place of the spinner. */
  children?: ReactNode;
}

/**
 * Stands in for a page while its record loads, when that fails, and after the record was deleted.
 * It always has a way back.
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
