import type { ReactNode } from 'react';
import { View } from 'react-native';

import { failureOf } from '../../api/client/errors';
import type { useRecord } from '../../hooks/useRecord';
import type { IconName } from '../../theme/iconName';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { Button } from '../buttons/Button';
import { PageNotice } from './PageNotice';

export interface RecordNoticeProps {
  record: Pick<ReturnType<typeof useRecord>, 'answer' | 'error' | 'failure' | 'retry'>;
  waiting?: string;
  /** When the service refuses the record. Its reason is the title, unless one is given. */
  refused?: { icon?: IconName; title?: string; text?: string };
  children?: ReactNode;
}

/** False also when an answer came without the record. */
export const isAwaited = ({ answer, failure }: RecordNoticeProps['record']) =>
  !answer && failure === null;

export function RecordNotice({
  record,
  waiting = 'Chargement…',
  refused,
  children,
}: RecordNoticeProps) {
  if (isAwaited(record)) return <PageNotice isWaiting text={waiting} />;
  const { error, retry } = record;
  const failure = record.failure ?? 'Erreur lors du chargement.';
  const isRefused = failureOf(error) === 'refused';
  const notice = isRefused
    ? { icon: 'alert-circle' as const, title: failure, ...refused }
    : { icon: 'cloud-off' as const, text: failure };
  return (
    <PageNotice {...notice}>
      <View style={styles.buttons}>
        <Button look="outline" label="Réessayer" onPress={retry} />
        {children}
      </View>
    </PageNotice>
  );
}

const styles = themedStyles(() => ({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: Spacing.sm },
}));
