import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { failureOf } from '../../api/client/errors';
import type { useRecord } from '../../hooks/useRecord';
import type { IconName } from '../../theme/iconName';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { Button } from '../buttons/Button';
import { PageNotice } from './PageNotice';

export interface RecordNoticeProps {
  /** What `useRecord` tells of the record. */
  record: Pick<ReturnType<typeof useRecord>, 'answer' | 'isAbsent' | 'error' | 'failure' | 'retry'>;
  /** Said while it loads. */
  waiting?: string;
  /** Said when the service refuses the record. Without a title of its own, the service's reason is the title. */
  refused?: { icon?: IconName; title?: string; text?: string };
  /** Said below the reason, whatever that is. */
  hint?: string;
  /** What else can be done when it does not come. */
  children?: ReactNode;
}

/** An answer may also come without the record: nothing more is on its way then. */
export const isAwaited = ({ answer, failure }: RecordNoticeProps['record']) => !answer && failure === null;

/** Stands where a record will be shown: it loads, or why it does not come, and a way to ask again. */
export function RecordNotice({
  record,
  waiting = 'Chargement…',
  refused,
  hint,
  children,
}: RecordNoticeProps) {
  if (isAwaited(record)) return <PageNotice isWaiting text={waiting} />;
  const { isAbsent, error, retry } = record;
  const failure = record.failure ?? 'Erreur lors du chargement.';
  const isRefused = ['refused', 'forbidden'].includes(failureOf(error));
  const notice = isRefused
    ? { icon: 'alert-circle' as const, title: failure, ...refused }
    : { icon: 'cloud-off' as const, text: failure };
  return (
    <PageNotice {...notice}>
      {hint && <Text style={[texts.muted, texts.centred]}>{hint}</Text>}
      <View style={styles.buttons}>
        {!isAbsent && <Button look="outline" label="Réessayer" onPress={retry} />}
        {children}
      </View>
    </PageNotice>
  );
}

const styles = themedStyles(() => ({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: Spacing.sm },
}));
