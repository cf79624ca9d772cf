import type { NavigationAction, Router, StackNavigationState } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { inSystemWindow } from '../../platform/device/systemWindow';
import { aboveKeyboard } from './aboveKeyboard';
import { withAdminGuard } from './AdminGuard';
import { Greetings } from './Greetings';
import { MainTabs } from './MainTabs';
import type { Row } from './page';
import type { Author, Loaded, MainStackParams } from './params';
import { pageRoutes } from './routes';
import { screenOf } from './screenOf';
import { toMainRoute } from './toMainRoute';

const Stack = createNativeStackNavigator<MainStackParams>();

/**
 * Keeps two pages of one route apart: without it, a push about another book would replace the book
 * that is open. Pages without a record count as the same page.
 */
const readId =
  (...keys: string[]) =>
  ({ params }: { params?: object }) => {
    const values = params as { [name: string]: unknown } | undefined;
    const id = keys
      .map((key) => values?.[key])
      .find((value) => value !== undefined && value !== null);
    // Records go by their uuid, since two salons may have the same name. An author has only a name.
    const { name, uuid } = (id ?? {}) as Partial<Author & Loaded>;
    return String(uuid ?? name ?? id);
  };

/** iPhones show a "modal" page in a window of the system's: sheets wait until it has gone. */
const whileClosing = { beforeRemove: () => void inSystemWindow(async () => {}) };

const pages = Object.entries(pageRoutes).map(([name, row]: [string, Row<unknown>]) => {
  const Screen = screenOf(name);
  return {
    name: name as keyof typeof pageRoutes,
    component: row.guard ? withAdminGuard(Screen, row.guard) : Screen,
    getId: row.id === undefined ? undefined : readId(...[row.id].flat()),
    options: row.presentation,
    listeners: row.presentation?.presentation === 'modal' ? whileClosing : undefined,
  };
});

type Main = StackNavigationState<MainStackParams>;

const router = <Action extends NavigationAction>(
  original: Router<Main, Action>,
): Partial<Router<Main, Action>> => ({
  getStateForAction: (state, action, options) =>
    original.getStateForAction(state, toMainRoute(action), options),
});

export function MainStack() {
  return (
    <>
      <Stack.Navigator
        initialRouteName="MainTabs"
        screenOptions={{ headerShown: false }}
        screenLayout={aboveKeyboard}
        UNSTABLE_router={router}
      >
        <Stack.Screen name="MainTabs" component={MainTabs} />
        {pages.map((page) => (
          <Stack.Screen key={page.name} {...page} />
        ))}
      </Stack.Navigator>
      <Greetings />
    </>
  );
}
