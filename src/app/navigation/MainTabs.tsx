import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useEffect, type ComponentType } from 'react';

import { hiddenTab } from '../../platform/views/hiddenTab';
import { Fab } from '../Fab';
import { ProfileEditProvider } from '../ProfileEditProvider';
import { FixedTabBar } from './FixedTabBar';
import type { TabParams } from './params';
import { screenOf } from './screenOf';
import { TabFadeInWrapper } from './TabFadeInWrapper';
import { useTabBadges } from './useTabBadges';

const Tab = createBottomTabNavigator<TabParams>();

function fadingIn(Screen: ComponentType): ComponentType {
  return function FadingTab(props: object) {
    return (
      <TabFadeInWrapper>
        <Screen {...props} />
      </TabFadeInWrapper>
    );
  };
}

const Home = screenOf('Home');
const Catalogue = fadingIn(screenOf('Catalogue'));
const Borrows = fadingIn(screenOf('Borrows'));
const Community = fadingIn(screenOf('Community'));
const Profile = fadingIn(screenOf('Profile'));

/** By then Home is drawn and its covers are there. */
const HOME_AT_REST_MS = 4000;
const OPENED_NEXT = ['Catalogue', 'Borrows', 'BookDetail', 'Community', 'Corvane', 'Profile'];

/** Loads the code of the pages that most members open next, one after the other. */
function useNextPages() {
  useEffect(() => {
    let isOver = false;
    const load = async () => {
      for (const route of OPENED_NEXT) {
        if (!isOver) await screenOf(route).loadOnce();
      }
    };
    // A page loads its code again when it opens, and reports a failure itself.
    const timer = setTimeout(() => void load().catch(() => undefined), HOME_AT_REST_MS);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, []);
}

export function MainTabs() {
  useNextPages();
  const badges = useTabBadges();
  return (
    <ProfileEditProvider>
      <Tab.Navigator
        screenOptions={({ navigation, route }) => {
          // `isFocused` is false for every tab while a page lies over them, and nothing draws them anew
          // when that page closes.
          const { index, routes } = navigation.getState();
          const isOpen = routes[index]?.key === route.key;
          return { headerShown: false, sceneStyle: isOpen ? undefined : hiddenTab };
        }}
        tabBar={(props) => <FixedTabBar {...props} badges={badges} />}
      >
        <Tab.Screen name="Home" component={Home} />
        <Tab.Screen name="Catalogue" component={Catalogue} />
        <Tab.Screen name="Borrows" component={Borrows} />
        <Tab.Screen name="Community" component={Community} />
        <Tab.Screen name="Profile" component={Profile} />
      </Tab.Navigator>
      <Fab />
    </ProfileEditProvider>
  );
}
