import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';

import { hasSeenOnboarding } from '../../screens/auth/seenFlags';
import { lazyScreen } from './lazyScreen';
import type { AccessStackParams } from './params';
import { screens } from './screens';

const Stack = createNativeStackNavigator<AccessStackParams>();

const Onboarding = lazyScreen(screens.Onboarding);
const Login = lazyScreen(screens.Login);
const Register = lazyScreen(screens.Register);
const ForgotPassword = lazyScreen(screens.ForgotPassword);

/** What a person sees who is not signed in. */
export function AuthStack() {
  const [firstRoute, setFirstRoute] = useState<keyof AccessStackParams>();
  useEffect(() => {
    void hasSeenOnboarding().then((isSeen) => setFirstRoute(isSeen ? 'Login' : 'Onboarding'));
  }, []);
  if (!firstRoute) return null;

  return (
    <Stack.Navigator initialRouteName={firstRoute} screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Onboarding" component={Onboarding} />
      <Stack.Screen name="Login" component={Login} />
      <Stack.Screen name="Register" component={Register} />
      <Stack.Screen name="ForgotPassword" component={ForgotPassword} />
    </Stack.Navigator>
  );
}
