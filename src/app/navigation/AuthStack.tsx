import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';

import { Splash } from '../../platform/views/Splash';
import { hasSeenOnboarding } from '../../screens/auth/shared/seenFlags';
import { aboveKeyboard } from './aboveKeyboard';
import { screenOf } from './lazyScreen';
import type { AccessStackParams } from './params';
import { accessRoutes } from './routes';

const Stack = createNativeStackNavigator<AccessStackParams>();

const Onboarding = screenOf('Onboarding', accessRoutes.Onboarding);
const Login = screenOf('Login', accessRoutes.Login);
const Register = screenOf('Register', accessRoutes.Register);
const ForgotPassword = screenOf('ForgotPassword', accessRoutes.ForgotPassword);

export function AuthStack() {
  const [firstRoute, setFirstRoute] = useState<keyof AccessStackParams>();
  useEffect(() => {
    void hasSeenOnboarding().then((isSeen) => setFirstRoute(isSeen ? 'Login' : 'Onboarding'));
  }, []);
  if (!firstRoute) return <Splash />;

  return (
    <Stack.Navigator
      initialRouteName={firstRoute}
      screenOptions={{ headerShown: false }}
      screenLayout={aboveKeyboard}
    >
      <Stack.Screen name="Onboarding" component={Onboarding} />
      <Stack.Screen name="Login" component={Login} />
      <Stack.Screen name="Register" component={Register} />
      <Stack.Screen name="ForgotPassword" component={ForgotPassword} />
    </Stack.Navigator>
  );
}
