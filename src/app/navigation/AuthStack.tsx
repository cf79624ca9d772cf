import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';

import { Splash } from '../../platform/views/Splash';
import { hasSeenOnboarding } from '../../screens/auth/shared/seenFlags';
import { aboveKeyboard } from './aboveKeyboard';
import type { AccessStackParams } from './params';
import { screenOf } from './screenOf';

const Stack = createNativeStackNavigator<AccessStackParams>();

const Onboarding = screenOf('Onboarding');
const Login = screenOf('Login');
const Register = screenOf('Register');
const ForgotPassword = screenOf('ForgotPassword');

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
