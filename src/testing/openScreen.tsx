import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { render } from '@testing-library/react-native';
import type { ComponentType, ReactNode } from 'react';

import { auth } from '../api/auth';
import { queryClient } from '../api/client/queryClient';
import type { Row } from '../app/navigation/page';
import type { RootParams } from '../app/navigation/params';
import { accessRoutes, pageRoutes, tabRoutes } from '../app/navigation/routes';
import { ToastProvider } from '../components/feedback/ToastProvider';
import { RouteTitles } from '../components/pages/Page';
import { LanguageProvider } from '../i18n/LanguageProvider';
import { findPageBy, tellPageChange } from '../platform/device/pageInFront';
import { AuthProvider, useAuth } from '../session/AuthProvider';
import { storeSession } from './storeSession';

const Stack = createNativeStackNavigator<RootParams>();
// As in the app, except for `gcTime`: the test's process would wait minutes for it.
const CACHE = {
  queries: { staleTime: 300000, gcTime: Infinity },
  mutations: { gcTime: Infinity },
};
const rows: { [route: string]: Row<unknown> } = { ...accessRoutes, ...tabRoutes, ...pageRoutes };
const routes = ['MainTabs', ...Object.keys(rows)] as (keyof RootParams)[];
const EmptyPage = () => null;
const Admitted = ({ children }: { children: ReactNode }) => (useAuth().user ? children : null);

interface Options<Params> {
  params?: Params;
  phone?: string;
  /** The page beneath, to go back to. */
  from?: keyof RootParams;
}

/** Draws a screen for a signed-in member. Every other route is there too, as an empty page. */
export async function openScreen<Route extends keyof RootParams>(
  route: Route,
  Screen: ComponentType,
  { params, phone = '034 00 000 01', from }: Options<RootParams[Route]> = {},
) {
  queryClient.clear();
  queryClient.setDefaultOptions(CACHE);
  const navigation = createNavigationContainerRef<RootParams>();
  findPageBy(() => navigation.getCurrentRoute()?.key);
  const { data } = await auth.login(phone, 'demo-1234');
  await storeSession(data);
  render(
    <QueryClientProvider client={queryClient}>
      <LanguageProvider>
        <ToastProvider>
          <AuthProvider>
            <Admitted>
              <NavigationContainer
                ref={navigation}
                onStateChange={tellPageChange}
                initialState={from && { routes: [{ name: from }, { name: route, params }] }}
              >
                <RouteTitles value={rows[route] ?? {}}>
                  <Stack.Navigator initialRouteName={route}>
                    {routes.map((name) => (
                      <Stack.Screen
                        key={name}
                        name={name}
                        component={name === route ? Screen : EmptyPage}
                        initialParams={name === route ? params : undefined}
                      />
                    ))}
                  </Stack.Navigator>
                </RouteTitles>
              </NavigationContainer>
            </Admitted>
          </AuthProvider>
        </ToastProvider>
      </LanguageProvider>
    </QueryClientProvider>,
  );
  return navigation;
}
