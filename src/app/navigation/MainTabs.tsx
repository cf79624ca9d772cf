import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ComponentType } from 'react';

import { hiddenTab } from '../../platform/views/hiddenTab';
import { Fab } from '../Fab';
import { ProfileEditProvider } from '../ProfileEditProvider';
import { FixedTabBar } from './FixedTabBar';
import { screenOf } from './lazyScreen';
import type { TabParams } from './params';
import { tabRoutes } from './routes';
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

const Home = screenOf('Home', tabRoutes.Home);
const Catalogue = fadingIn(screenOf('Catalogue', tabRoutes.Catalogue));
const Borrows = fadingIn(screenOf('Borrows', tabRoutes.Borrows));
const Community = fadingIn(screenOf('Community', tabRoutes.Community));
const Profile = fadingIn(screenOf('Profile', tabRoutes.Profile));

export function MainTabs() {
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
