import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { failureOf } from '../../api/errors';
import type { useRecord } from '../../hooks/useRecord';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { Button } from '../buttons/Button';
import type { IconName } from '../icons/Icon';
import { Page } from './Page';
import { PageNotice } from './PageNotice';
import { useLeavePage } from './useLeavePage';

interface Props {
  title: string;
  /** What `useRecord` tells of the record. */
  record: Pick<ReturnType<typeof useRecord>, 'isLoading' | 'isAbsent' | 'error' | 'failure' | 'retry'>;
  /** Said while it loads. */
  waiting?: string;
  /** A placeholder in the page's own shape, in the place of the waiting mark. */
  children?: ReactNode;
  /** Said when the service refuses the record. Without a title of its own, the service's reason is the title. */
  refused?: { icon?: IconName; title?: string; text?: string };
  /** Said below the reason, whatever that is. */
  hint?: string;
}

/**
 * Stands in the place of a page that shows one record, until that has come: a way back at once, and the
 * reason when it does not come. Also takes the place of a record that was deleted while it was open.
 */
export function RecordPlaceholder({
  title,
  record,
  waiting = 'Chargement…',
  children = <PageNotice isWaiting text={waiting} />,
  refused = {},
  hint,
}: Props) {
  const leave = useLeavePage();
  const { failure, isAbsent, error, retry } = record;
  const isRefused = ['refused', 'forbidden'].includes(failureOf(error));
  const notice = isRefused
    ? { icon: 'alert-circle' as const, title: failure ?? '', ...refused }
    : { icon: 'cloud-off' as const, text: failure ?? '' };
  return (
    <Page title={title} right={false}>
      {failure === null ? (
        children
      ) : (
        <PageNotice {...notice}>
          {hint && <Text style={[texts.muted, styles.hint]}>{hint}</Text>}
          <View style={styles.buttons}>
            {!isAbsent && <Button look="outline" label="Réessayer" onPress={retry} />}
            <Button label="Retour" onPress={leave} />
          </View>
        </PageNotice>
      )}
    </Page>
  );
}

const styles = themedStyles(() => ({
  hint: { textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: Spacing.sm },
}));
