import { StackActions, usePreventRemove, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';

import { useAuth } from '../../../app/AuthProvider';
import { isAdmitted } from '../../../app/navigation/guards';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { FormScreen } from '../../../components/pages/FormScreen';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { useUnsavedChanges } from '../../../hooks/useUnsavedChanges';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { IsbnMode } from './IsbnMode';
import { ModeTabs } from './ModeTabs';
import { useAddBook } from './useAddBook';
import { Wizard } from './wizard/Wizard';

/** Time to read that the book is published. */
const BEFORE_LEAVING = 1500;

/** A title and its first copies enter the catalogue. */
export function AddBookScreen() {
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const { params } = useRoute<RouteProp<MainStackParams, 'AddBook'>>();
  const addBook = useAddBook(params);
  const { mode, step, submission } = addBook;

  const mayAdd = !!user && isAdmitted(user, 'relay');
  useEffect(() => {
    if (!mayAdd) navigation.dispatch(StackActions.replace('MainTabs'));
  }, [mayAdd, navigation]);

  useEffect(() => {
    if (!submission.isSubmitted) return;
    const timer = setTimeout(() => navigation.goBack(), BEFORE_LEAVING);
    return () => clearTimeout(timer);
  }, [submission.isSubmitted, navigation]);

  const isGuarded = addBook.isChanged && mayAdd;
  const { confirmExit } = useUnsavedChanges(isGuarded, {}, navigation);
  usePreventRemove(isGuarded, confirmExit);

  if (!mayAdd) return null;
  const leave = () => navigation.goBack();
  const Body = mode === 'isbn' ? IsbnMode : Wizard;
  // Each step starts at its own top.
  return (
    <FormScreen key={`${mode}${step}`} contentContainerStyle={styles.page}>
      <ScreenHeader title="Ajouter un livre" onBack={leave} showBell={false} style={styles.header} />
      <ModeTabs mode={mode} onChange={addBook.changeMode} />
      <Body addBook={addBook} onCancel={leave} />
    </FormScreen>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.md, padding: Spacing.md, paddingTop: 0 },
  header: { marginHorizontal: -Spacing.md },
}));
