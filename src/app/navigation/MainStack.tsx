import type { NavigationAction, Router, StackNavigationState } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { withAdminGuard } from './AdminGuard';
import { Greetings } from './Greetings';
import { MainTabs } from './MainTabs';
import { screenOf } from './lazyScreen';
import type { Author, MainStackParams } from './params';
import { pageRoutes, type Row } from './routes';
import { toMainRoute } from './toMainRoute';

const Stack = createNativeStackNavigator<MainStackParams>();

/** Without it a push tapped while such a page is open would reuse the page of another record. */
const readId =
  (key: string) =>
  ({ params }: { params?: object }) => {
    const id = (params as { [name: string]: unknown } | undefined)?.[key];
    if (id === undefined) return undefined;
    // An author comes as a record, and is known by name only.
    return String((id as Partial<Author> | null)?.name ?? id);
  };

const pages = Object.entries(pageRoutes).map(([name, row]: [string, Row<unknown>]) => {
  const Screen = screenOf(name, row);
  return {
    name: name as keyof typeof pageRoutes,
    component: row.guard ? withAdminGuard(Screen, row.guard) : Screen,
    getId: row.id === undefined ? undefined : readId(row.id),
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
