import { useNavigation } from '@react-navigation/native';

/** Whether the page is one of the five tabs, with the tab bar and the round button over it. */
export const useIsTab = () => useNavigation().getState()?.type === 'tab';
