import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';

import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { FormScreen } from '../../../components/pages/FormScreen';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { useAdmission } from '../shared/useAdmission';
import { IsbnMode } from './IsbnMode';
import { PublishButton } from './PublishButton';
import { useNewBook } from './useNewBook';
import { useNewCopies } from './useNewCopies';
import { Wizard } from './Wizard';

type Params = MainStackParams['AddBook'];

/** A title and its first copies enter the catalogue. */
export function AddBookScreen() {
  const { params } = useRoute<RouteProp<{ AddBook: Params }, 'AddBook'>>();
  return useAdmission('relay') && <NewBookPage start={params ?? {}} />;
}

const MODES = [
  { key: 'isbn', label: 'ISBN', accessibilityLabel: 'Mode ISBN' },
  { key: 'manual', label: 'Manuel', accessibilityLabel: 'Mode Manuel' },
] as const;

/** Time to read that the book is published. */
const BEFORE_LEAVING = 1500;

function NewBookPage({ start }: { start: NonNullable<Params> }) {
  const navigation = useAppNavigation();
  const { mode, changeMode, step, setStep, clearDraft, isStarted, ...book } = useNewBook(start);
  const newCopies = useNewCopies();
  const [isPublished, setPublished] = useState(false);
  const { send, isBusy } = useSend();

  const closePage = useLeaveGuard({ isDirty: isStarted && !isPublished, isSending: isBusy() });
  useClosePageIn(isPublished ? BEFORE_LEAVING : null, closePage);

  const cancel = () => navigation.goBack();
  const publishButton = (
    <PublishButton
      isbn={book.isbn.text}
      found={book.found}
      form={book.form}
      copies={newCopies.copies}
      send={send}
      isSending={isBusy()}
      isPublished={isPublished}
      onPublished={() => {
        setPublished(true);
        clearDraft();
      }}
    />
  );
  return (
    // Each step starts at its own top.
    <FormScreen
      key={`${mode}${step}`}
      title="Ajouter un livre"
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
  // Nothing more can be added to a book that is published.
  done: { pointerEvents: 'none' },
}));
