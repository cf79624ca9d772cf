import AsyncStorage from '@react-native-async-storage/async-storage';
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { ask } from '../../../feedback/ask';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { alert } from '../../../platform/device/alert';
import { OneLineText } from '../../../platform/views/OneLineText';
import { Spinner } from '../../../platform/views/Spinner';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing, Typography } from '../../../theme/tokens';
import { menuFor, tilesOf, type MenuItem, type MenuSection, type Target, type Tile } from './menu';
import { useDashboard } from './useDashboard';

const WELCOMED = 'tezi_admin_onboarded';

export function AdminDashboardScreen() {
  const { user, logout } = useAuth();
  const { t } = useLanguage();
  const dashboard = useDashboard();
  const { counts, isLoading, isRefreshing } = dashboard;
  const navigation = useNavigation();
  useWelcome();
  if (!user) return null;

  const openTile = ({ opens, filter }: Tile) =>
    navigation.dispatch(CommonActions.navigate(opens, filter ? { filter } : undefined));
  const open = (target: Target) => {
    const { relay_depot_id: depotId, relay_depot_name: name } = user;
    if (target === 'scan') navigation.navigate('QRScan', { mode: 'auto-scan' });
    else if (target !== 'depot') navigation.dispatch(CommonActions.navigate(target));
    else if (depotId)
      navigation.navigate('RelayTransfer', { depotId, depotName: name || 'Mon dépôt' });
    else navigation.navigate('Depots');
  };
  const askToLeave = () =>
    ask(t('admin.dashboard.logout_alert_title'), t('admin.dashboard.logout_confirm'), {
      no: t('admin.common.cancel'),
      yes: t('admin.dashboard.logout'),
      onYes: logout,
      isDestructive: true,
      by: 'phone',
    });

  const [firstName] = user.name ? user.name.split(' ') : ['Admin'];
  return (
    <ScrollPage
      records={[dashboard]}
      above={
        <ScreenHeader
          title={t('admin.dashboard.title')}
          subtitle={`${t('admin.dashboard.hello')} ${firstName}`}
        />
      }
      contentContainerStyle={styles.content}
    >
      {isLoading && !isRefreshing && (
        <View accessible style={styles.loading}>
          <Spinner size="large" />
          <Text style={texts.muted}>Chargement du tableau de bord…</Text>
        </View>
      )}
      <View style={styles.tiles}>
        {tilesOf(counts, t).map((tile) => (
          <KpiTile key={tile.label} tile={tile} onPress={() => openTile(tile)} />
        ))}
      </View>
      {menuFor(user, counts, t).map((section) => (
        <Section key={section.title} section={section} onOpen={open} />
      ))}
      <Button
        look="outline"
        icon="smartphone"
        label={t('admin.dashboard.view_app')}
        onPress={() => navigation.navigate('Home')}
      />
      <View style={styles.hint}>
        <Icon name="zap" size={14} color={Colors.textMuted} />
        <Text style={[texts.fine, layout.shrink]}>{t('admin.dashboard.back_hint')}</Text>
      </View>
      <Button
        look="danger"
        icon="log-out"
        label={t('admin.dashboard.logout')}
        onPress={askToLeave}
      />
    </ScrollPage>
  );
}

function useWelcome() {
  const { user } = useAuth();
  const { t } = useLanguage();
  const greet = useEffectEvent(() =>
    alert(
      t('admin.dashboard.welcome_title'),
      [
        t('admin.dashboard.welcome_body_1'),
        '',
        `1. ${t('admin.dashboard.welcome_task_1')}`,
        `2. ${t('admin.dashboard.welcome_task_2')}`,
        `3. ${t('admin.dashboard.welcome_task_3')}`,
        '',
        t('admin.dashboard.welcome_consult'),
      ].join('\n'),
      [
        {
          text: t('admin.dashboard.ok_got_it'),
          onPress: () => void AsyncStorage.setItem(WELCOMED, '1').catch(() => undefined),
        },
      ],
    ),
  );
  const isSignedIn = user !== null;
  useEffect(() => {
    if (!isSignedIn) return;
    let isOpen = true;
    AsyncStorage.getItem(WELCOMED).then(
      (known) => {
        if (!known && isOpen) greet();
      },
      () => undefined,
    );
    return () => {
      isOpen = false;
    };
  }, [isSignedIn]);
}

interface KpiTileProps {
  tile: Tile;
  onPress: () => void;
}

function KpiTile({ tile, onPress }: KpiTileProps) {
  const { icon, label, count } = tile;
  const color = Colors[tile.color] as string;
  return (
    <Touch
      label={count === undefined ? label : `${label} : ${count}`}
      onPress={onPress}
      style={[styles.tile, { borderColor: color }]}
    >
      <View style={[styles.disc, { backgroundColor: color }]}>
        <Icon name={icon} size={16} color={Colors.textInverse} />
      </View>
      <OneLineText minimumFontScale={0.55} style={[styles.number, { color }]}>
        {count ?? '–'}
      </OneLineText>
      <OneLineText numberOfLines={2} minimumFontScale={0.75} style={[texts.fine, texts.centred]}>
        {label}
      </OneLineText>
    </Touch>
  );
}

function Section({ section, onOpen }: { section: MenuSection; onOpen: (target: Target) => void }) {
  return (
    <View style={layout.stack}>
      <View style={styles.sectionHead}>
        <Icon name={section.icon} size={16} />
        <Text {...a11yHdr(2)} style={[texts.label, styles.sectionTitle]}>
          {section.title}
        </Text>
      </View>
      {section.items.map((item) => (
        <MenuCard key={item.label} item={item} onPress={() => onOpen(item.opens)} />
      ))}
    </View>
  );
}

function MenuCard({ item, onPress }: { item: MenuItem; onPress: () => void }) {
  const { icon, label, description, badge = 0 } = item;
  return (
    <Touch label={label} hint={description} onPress={onPress} style={styles.card}>
      <Icon name={icon} size={20} />
      <View style={layout.fill}>
        <OneLineText minimumFontScale={0.8} style={texts.strong}>
          {label}
        </OneLineText>
        <Text style={texts.fine}>{description}</Text>
      </View>
      {badge > 0 && (
        <View style={styles.badge}>
          <Text style={styles.badgeText}>{badge > 99 ? '99+' : badge}</Text>
        </View>
      )}
      <Icon name="chevron-right" size={18} color={Colors.textMuted} />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  content: { gap: Spacing.md, paddingTop: Spacing.md },
  loading: { alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.lg },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tile: {
    flexGrow: 1,
    flexBasis: '45%',
    alignItems: 'center',
    gap: 4,
    minHeight: 116,
    padding: 10,
    borderWidth: 1,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 32,
    height: 32,
    borderRadius: 16,
  },
  number: {
    alignSelf: 'stretch',
    fontFamily: Typography.serif,
    fontSize: 28,
    lineHeight: 34,
    textAlign: 'center',
  },
  sectionHead: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginTop: Spacing.sm,
  },
  sectionTitle: { ...texts.bold, letterSpacing: 1.5 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    padding: 12,
    ...frame(),
  },
  badge: {
    minWidth: 24,
    paddingVertical: 2,
    paddingHorizontal: 7,
    borderRadius: 12,
    backgroundColor: Colors.danger,
  },
  badgeText: {
    color: '#FFFFFF',
    fontFamily: Typography.sansBold,
    fontSize: 12,
    textAlign: 'center',
  },
  hint: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
}));
