import { createNativeStackNavigator } from '@react-navigation/native-stack';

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
  return (
    <Stack.Navigator initialRouteName="Login" screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Onboarding" component={Onboarding} />
      <Stack.Screen name="Login" component={Login} />
      <Stack.Screen name="Register" component={Register} />
      <Stack.Screen name="ForgotPassword" component={ForgotPassword} />
    </Stack.Navigator>
  );
}
