interface AdminNavigation {
  canGoBack?: () => boolean;
  goBack: () => void;
  navigate: (route: 'AdminDashboard') => void;
}

/** Administration pages opened by a link have nothing behind them: the dashboard stands in. */
export function backToDashboard(navigation: AdminNavigation): void {
  if (!navigation.canGoBack) return;
  if (navigation.canGoBack()) navigation.goBack();
  else navigation.navigate('AdminDashboard');
}

export const createBackToDashboardHandler = (navigation: AdminNavigation) => () =>
  backToDashboard(navigation);
