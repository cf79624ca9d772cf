import { useNavigation } from '@react-navigation/native';

/** Goes back, or to a tab when a link or a reload left nothing to go back to. */
export function useLeavePage(otherwise: 'Home' | 'Profile' = 'Home') {
  const navigation = useNavigation();
  return () => {
    // The second tap of a double tap would close the page beneath as well.
    if (!navigation.isFocused()) return;
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.navigate(otherwise);
  };
}
