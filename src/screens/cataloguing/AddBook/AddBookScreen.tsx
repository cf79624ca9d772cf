import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import type { MainStackParams } from '../../../app/navigation/params';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { FormScreen } from '../../../components/pages/FormScreen';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { useAdmission } from '../shared/useAdmission';
import { IsbnMode } from './IsbnMode';
import { PublishButton, usePublishing } from './PublishButton';
import { useNewBook } from './useNewBook';
import { useNewCopies } from './useNewCopies';
import { Wizard } from './Wizard';

type Params = MainStackParams['AddBook'];

export function AddBookScreen() {
  const { params } = useRoute<RouteProp<{ AddBook: Params }, 'AddBook'>>();
  return useAdmission('relay') && <NewBookPage start={params ?? {}} />;
}

const MODES = [
  { key: 'isbn', label: 'ISBN', accessibilityLabel: 'Mode ISBN' },
  { key: 'manual', label: 'Manuel', accessibilityLabel: 'Mode Manuel' },
] as const;

const TIME_TO_READ_TOAST_MS = 1500;

function NewBookPage({ start }: { start: NonNullable<Params> }) {
  const navigation = useNavigation();
  const { mode, changeMode, step, setStep, clearDraft, isStarted, ...book } = useNewBook(start);
  const newCopies = useNewCopies();
  const [isPublished, setPublished] = useState(false);
  const { publish, isSending } = usePublishing();

  const closePage = useLeaveGuard({ isDirty: isStarted && !isPublished, isSending });
  useClosePageIn(isPublished ? TIME_TO_READ_TOAST_MS : null, closePage);

  const cancel = () => navigation.goBack();
  const { isbn, found, form } = book;
  const { copies } = newCopies;
  const submit = async () => {
    const source = found?.record.isbn_source;
    if (!(await publish({ isbn: isbn.text, source, form, copies }))) return;
    setPublished(true);
    clearDraft();
  };
  const publishButton = (
    <PublishButton
      isKnown={found?.isKnown ?? false}
      copyCount={copies.count}
      isSending={isSending}
      isPublished={isPublished}
      onPress={submit}
    />
  );
  return (
    // With a key of its own, each step starts at the top of the page.
    <FormScreen
      key={`${mode}${step}`}
      right={false}
      onBack={cancel}
      contentContainerStyle={[styles.page, isPublished && styles.done]}
    >
      <SegmentedTabs tabs={MODES} activeKey={mode} onTabPress={changeMode} />
      {mode === 'isbn' ? (
        <IsbnMode {...book} newCopies={newCopies} publishButton={publishButton} onCancel={cancel} />
      ) : (
        <Wizard
          {...book}
          newCopies={newCopies}
          step={step}
          onStep={setStep}
          publishButton={publishButton}
          onCancel={cancel}
        />
      )}
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.md, padding: Spacing.md, paddingTop: 0 },
  // Once the book is published, the form takes no taps until the page closes.
  done: { pointerEvents: 'none' },
}));
