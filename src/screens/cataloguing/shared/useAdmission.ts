import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { isAdmitted, type RequiredRole } from '../../../app/navigation/guards';
import { useAuth } from '../../../session/AuthProvider';

/** Whether the member may see the page. Members who lose the right while it is open are taken to the tabs. */
export function useAdmission(role: RequiredRole): boolean {
  const navigation = useNavigation();
  const { user } = useAuth();
  const mayStay = !!user && isAdmitted(user, role);
  useEffect(() => {
    if (!mayStay) navigation.dispatch(StackActions.replace('MainTabs'));
  }, [mayStay, navigation]);
  return mayStay;
}
