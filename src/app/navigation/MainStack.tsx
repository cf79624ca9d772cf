import type { NavigationAction, Router, StackNavigationState } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { withAdminGuard } from './AdminGuard';
import { Greetings } from './Greetings';
import { MainTabs } from './MainTabs';
import { screenOf } from './lazyScreen';
import type { Author, Loaded, MainStackParams } from './params';
import { pageRoutes, type Row } from './routes';
import { toMainRoute } from './toMainRoute';

const Stack = createNativeStackNavigator<MainStackParams>();

/**
 * Without it a push tapped while such a page is open would reuse the page of another record. Pages
 * without a record, such as a new review's, count as one.
 */
const readId =
  (...keys: string[]) =>
  ({ params }: { params?: object }) => {
    const values = params as { [name: string]: unknown } | undefined;
    const id = keys.map((key) => values?.[key]).find((value) => value !== undefined && value !== null);
    // An author comes as a record, and is known by name only; a book by its uuid.
    const { name, uuid } = (id ?? {}) as Partial<Author & Loaded>;
    return String(name ?? uuid ?? id);
  };

const pages = Object.entries(pageRoutes).map(([name, row]: [string, Row<unknown>]) => {
  const Screen = screenOf(name, row);
  return {
    name: name as keyof typeof pageRoutes,
    component: row.guard ? withAdminGuard(Screen, row.guard) : Screen,
    getId: row.id === undefined ? undefined : readId(...[row.id].flat()),
    options: row.presentation,
  };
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
export function MainStack() {
  return (
    <>
      <Stack.Navigator
        initialRouteName="MainTabs"
        screenOptions={{ headerShown: false }}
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
