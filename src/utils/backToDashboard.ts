interface AdminNavigation {
  canGoBack?: () => boolean;
  goBack: () => void;
  navigate: (route: 'AdminDashboard') => void;
}

/** Administration pages opened from a link have no previous page, so they lead to the dashboard. */
export function backToDashboard(navigation: AdminNavigation): void {
  if (!navigation.canGoBack) return;
  if (navigation.canGoBack()) navigation.goBack();
  else navigation.navigate('AdminDashboard');
}
