import { useRoute, type RouteProp } from '@react-navigation/native';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { BackButton } from '../../../components/pages/BackButton';
import { SearchField } from '../../../components/inputs/SearchField';
import { a11yBtn, a11yHdr } from '../../../utils/a11y';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { WebPage } from '../../../platform/WebPage';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography, adaptiveShadow } from '../../../theme/tokens';
import { BookGroupSheet } from './BookGroupSheet';
import { LayerChips } from './LayerChips';
import { MapButtons } from './MapButtons';
import { MapLegend } from './MapLegend';
import { SuggestionPanel } from './SuggestionPanel';
import { LEAST_TEXT, suggestionsFor } from './mapSuggestions';
import { useMap } from './useMap';

/** How much of the tab bar lies over the map. */
const TAB_BAR = 70;

interface Props {
  /** Inside the Catalogue tab, above the tab bar and the round button. */
  embedded?: boolean;
}

/** Books, relay points and members on a map. */
export function MapScreen({ embedded = false }: Props) {
  const { params } = useRoute<RouteProp<MainStackParams, 'Map'>>();
  const { bottom } = useSafeAreaInsets();
  const { page, ...map } = useMap(embedded ? undefined : params);
  const { search, isSuggesting } = map;

  const Frame = embedded ? View : SafeAreaView;
  const coveredBelow = embedded ? TAB_BAR + bottom : 0;
  const locateBottom = embedded ? 98 + bottom + 56 + 8 : 110;
  return (
    <Frame style={styles.frame}>
      <View style={[styles.page, { marginBottom: coveredBelow }]}>
        {map.html === null ? (
          <Waiting text="Préparation de la carte…" />
        ) : (
          <WebPage ref={page} html={map.html} onMessage={map.receive} />
        )}
      </View>
      {map.isFirstLoad ? (
        <View style={[styles.cover, styles.opaque]}>
          <Waiting text="Chargement de la carte…" />
        </View>
      ) : (
        <>
          <MapButtons
            locateBottom={locateBottom}
            zoomBottom={embedded ? locateBottom + 54 + 12 : 175}
            onLocate={map.locate}
            onZoom={map.zoom}
          />
          <MapLegend bottom={embedded ? 56 + bottom + 12 : 28} />
          {isSuggesting && (
            <Pressable
              {...a11yBtn('Fermer les suggestions')}
              onPress={map.closeSuggestions}
              style={styles.cover}
            />
          )}
          <View style={[styles.controls, { bottom: coveredBelow }]}>
            {!embedded && <Heading />}
            <SearchField
              value={search}
              onChangeText={map.type}
              onFocus={map.openSuggestions}
              placeholder="Titre, auteur, relais, dépôt…"
              inputStyle={styles.search}
            />
            <LayerChips layers={map.layers} onToggle={map.toggleLayer} />
            {isSuggesting && search.trim().length >= LEAST_TEXT && (
              <SuggestionPanel
                suggestions={suggestionsFor(map.data, search)}
                text={search}
                onChoose={map.choose}
              />
            )}
          </View>
        </>
      )}
      <BookGroupSheet group={map.group} onOpenBook={map.openBook} onClose={map.closeGroup} />
    </Frame>
  );
}

function Heading() {
  const navigation = useAppNavigation();
  const { t } = useLanguage();
  return (
    <View style={styles.heading}>
      {navigation.canGoBack() && (
        <BackButton onPress={() => navigation.goBack()} style={styles.back} />
      )}
      <Text {...a11yHdr()} style={styles.title}>
        {t('map.title')}
      </Text>
    </View>
  );
}

function Waiting({ text }: { text: string }) {
  return (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={Colors.gold} />
      <Text accessibilityRole="alert" style={styles.waitingText}>
        {text}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  frame: { flex: 1, backgroundColor: Colors.bg },
  page: { flex: 1 },
  cover: { position: 'absolute', inset: 0 },
  opaque: { backgroundColor: Colors.bg },
  controls: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    padding: Spacing.md,
    pointerEvents: 'box-none',
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginBottom: Spacing.sm },
  back: {
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().card,
  },
  title: {
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: Radius.full,
    overflow: 'hidden',
    backgroundColor: Colors.bgCard,
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 20,
  },
  search: {
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    ...adaptiveShadow().card,
  },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Spacing.md },
  waitingText: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14 },
}));
