import { useAppNavigation } from '../../../app/navigation/useAppNavigation';

/** One step back, and never two: a second press may come while the page is already leaving. */
export function useLeave() {
  const navigation = useAppNavigation();
  return () => {
    if (navigation.isFocused()) navigation.goBack();
  };
}
