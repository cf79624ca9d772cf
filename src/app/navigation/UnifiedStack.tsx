import type { NavigationAction, Router, StackNavigationState } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { withAdminGuard } from './AdminGuard';
import { Greetings } from './Greetings';
import { MainTabs } from './MainTabs';
import { guardedRoutes } from './guards';
import { lazyScreen } from './lazyScreen';
import type { MainRoute, MainStackParams } from './params';
import { recordIds } from './recordIds';
import { mainRoutes, screens } from './screens';
import { toMainRoute } from './toMainRoute';

const Stack = createNativeStackNavigator<MainStackParams>();

// Dragging the map down must not close the page.
const OVER_THE_MAP = { presentation: 'modal', gestureEnabled: false } as const;

const table = mainRoutes.map((name) => {
  const Screen = lazyScreen(screens[name]);
  const required = guardedRoutes[name];
  return { name, Screen: required ? withAdminGuard(Screen, required) : Screen };
});

type Main = StackNavigationState<MainStackParams>;

/** Reads every `navigate()` of the app the way the route table means it. */
const router = <Action extends NavigationAction>(
  original: Router<Main, Action>,
): Partial<Router<Main, Action>> => ({
  getStateForAction: (state, action, options) =>
    original.getStateForAction(state, toMainRoute(action), options),
});

/** The stack that an admitted member moves in: the tabs, and every other screen above them. */
export function UnifiedStack({ initialRoute = 'MainTabs' }: { initialRoute?: MainRoute }) {
  return (
    <>
      <Stack.Navigator
        initialRouteName={initialRoute}
        screenOptions={{ headerShown: false }}
        UNSTABLE_router={router}
      >
        <Stack.Screen name="MainTabs" component={MainTabs} />
        {table.map(({ name, Screen }) => (
          <Stack.Screen
            key={name}
            name={name}
            component={Screen}
            getId={recordIds[name]}
            options={name === 'LocationPicker' ? OVER_THE_MAP : undefined}
          />
        ))}
      </Stack.Navigator>
      <Greetings />
    </>
  );
}
