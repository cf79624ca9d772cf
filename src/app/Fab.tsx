import { CommonActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Animated } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touch } from '../components/buttons/Touch';
import { Icon } from '../components/icons/Icon';
import { useToast } from '../feedback/useToast';
import { useReveal } from '../hooks/useReveal';
import { useHeightAboveKeyboard } from '../platform/input/heightAboveKeyboard';
import { useAuth } from '../session/AuthProvider';
import { themedStyles } from '../theme/themedStyles';
import { Colors, Spacing, adaptiveShadow } from '../theme/tokens';
import { useProfileEdit } from './ProfileEditProvider';
import { quickActionsFor, type QuickAction } from './quickActions';
import { QuickActionsSheet } from './QuickActionsSheet';
import { useUnreadMessages } from './useUnreadMessages';

const SHEET_TIME_MS = 200;

export function Fab() {
  const { user } = useAuth();
  const { isProfileEditing } = useProfileEdit();
  const { unreadCount, refresh: countUnread } = useUnreadMessages();
  const { showToast } = useToast();
  const { bottom } = useSafeAreaInsets();
  const navigation = useNavigation();
  const [isOpen, setOpen] = useState(false);
  const [chosen, setChosen] = useState<QuickAction | null>(null);
  const { progress, isShown } = useReveal(isOpen, SHEET_TIME_MS);
  const isTyping = useHeightAboveKeyboard() !== null;

  const toggle = () => {
    // The last count may be a minute old, and the member may have read messages since.
    if (!isOpen) void countUnread();
    setOpen(!isOpen);
  };
  const choose = (action: QuickAction) => {
    setOpen(false);
    setChosen(action);
  };
  // Any other way of closing the sheet cancels the chosen action.
  const close = () => {
    setOpen(false);
    setChosen(null);
  };
  const followChoice = () => {
    if (!chosen) return;
    setChosen(null);
    const { to, params, isTab } = chosen;
    const action = isTab
      ? // A copy: given the same object a second time, the tab would see no change.
        CommonActions.navigate('MainTabs', { screen: to, params: { ...params } })
      : CommonActions.navigate(to, params);
    try {
      navigation.dispatch(action);
    } catch {
      showToast('Action indisponible pour le moment', 'error');
    }
  };

  if (isProfileEditing || isTyping) return null;
  const rotate = progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '135deg'] });
  return (
    <>
      <Touch
        label={isOpen ? "Fermer le menu d'actions rapides" : "Ouvrir le menu d'actions rapides"}
        aria-expanded={isOpen}
        onPress={toggle}
        style={[styles.button, { bottom: 98 + bottom }]}
      >
        <Animated.View style={{ transform: [{ rotate }] }}>
          <Icon name="plus" size={28} color={Colors.textInverse} />
        </Animated.View>
      </Touch>
      <QuickActionsSheet
        visible={isShown}
        actions={quickActionsFor(user)}
        unreadMessages={unreadCount}
        progress={progress}
        onChoose={choose}
        onClose={close}
        onClosed={followChoice}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  button: {
    position: 'absolute',
    right: Spacing.md,
    zIndex: 1,
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.gold,
    ...adaptiveShadow().gold,
  },
}));
