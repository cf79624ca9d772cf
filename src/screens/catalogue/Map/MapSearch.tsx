/*
 * Draws the search field, the layer chips and the suggestion list that lie over the map. The
 * search text and the layers belong to the parent and come in through props, while the wish to see
 * suggestions is state kept here. Typing in the field or focusing it asks for the list, which
 * appears once places are given and the trimmed text is long enough. Choosing an entry or pressing
 * beside the controls closes it, and so does useIsInFront turning false.
 */
import { useState, type ReactNode } from 'react';
import {
  Keyboard,
  Pressable,
  ScrollView,
  Text,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import type { MapData } from '../../../api/places';
import { Icon } from '../../../components/icons/Icon';
import { Chip } from '../../../components/inputs/Chip';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { SearchField } from '../../../components/inputs/SearchField';
import type { Layers } from '../../../components/map/mapMessages';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { a11yBtn, a11yHdr, a11yLive } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, adaptiveShadow } from '../../../theme/tokens';
import { MIN_TEXT_LENGTH, suggestionsFor, type MapSuggestion } from './mapSuggestions';

interface Props {
  places?: Required<MapData>;
  search: string;
  onSearch: (text: string) => void;
  layers: Layers;
  onLayers: (layers: Layers) => void;
  onChoose: (suggestion: MapSuggestion) => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function MapSearch({
  places,
  search,
  onSearch,
  layers,
  onLayers,
  onChoose,
  style,
  children,
}: Props) {
  const isInFront = useIsInFront();
  const [isSuggesting, setSuggesting] = useState(false);
  // Setting state during render makes React render again at once, before any child is drawn. The
  // isSuggesting check is what ends this: the second pass finds it false. The list then stays
  // closed on return until the field is focused or typed in.
  if (!isInFront && isSuggesting) setSuggesting(false);
  // With a minimum of 2, " l " trims to one character and shows nothing, while " li " trims to two
  // and opens the list. Without places it stays shut whatever the text. The test also narrows
  // places for the list further down.
  const isOpen = places && isSuggesting && search.trim().length >= MIN_TEXT_LENGTH;
  const close = () => {
    setSuggesting(false);
    Keyboard.dismiss();
  };
  // The cover is drawn before the controls and so lies beneath them: a press beside them closes
  // the list, while the field, the chips and the entries still get their own presses.
  return (
    <>
      {isOpen && (
        <Pressable {...a11yBtn('Fermer les suggestions')} onPress={close} style={layout.cover} />
      )}
      <View style={[styles.controls, style]}>
        {children}
        <SearchField
          value={search}
          onChangeText={(text) => {
            onSearch(text);
            // Focusing is not enough to ask for the list, because a field that stays focused sends
            // no second focus event.
            setSuggesting(true);
          }}
          onFocus={() => setSuggesting(true)}
          placeholder="Titre, auteur, relais, dépôt…"
          inputStyle={styles.search}
        />
        <LayerChips layers={layers} onLayers={onLayers} />
        {isOpen && (
          <Suggestions
            places={places}
            text={search.trim()}
            onChoose={(suggestion) => {
              // The list and the keyboard go away first, so that they no longer hide the map when
              // the parent acts on the choice.
              close();
              onChoose(suggestion);
            }}
          />
        )}
      </View>
    </>
  );
}

interface MapLayer {
  id: keyof Layers;
  label: string;
  icon: IconName;
  /**
   * A key of Colors, not a colour: it is looked up at each render, whereas a value read here would
   * be fixed when the module loads.
   */
  color: 'gold' | 'orange' | 'red';
}

const MAP_LAYERS: MapLayer[] = [
  { id: 'books', label: 'Livres', icon: 'book', color: 'gold' },
  { id: 'relays', label: 'Relais', icon: 'package', color: 'orange' },
  { id: 'members', label: 'Membres', icon: 'users', color: 'red' },
];

function LayerChips({ layers, onLayers }: Pick<Props, 'layers' | 'onLayers'>) {
  // Without keyboardShouldPersistTaps, the first tap on a chip while the keyboard is up would just
  // close the keyboard and not reach the chip.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      {MAP_LAYERS.map(({ id, label, icon, color }) => {
        // A press hands the parent a full copy with one flag turned over: from books and relays on
        // and members off, pressing "Membres" gives all three on. Nothing changes here until the
        // parent passes the new layers back.
        const isShown = layers[id];
        return (
          <View key={id} style={styles.ground}>
            <Chip
              label={label}
              icon={icon}
              active={isShown}
              color={Colors[color]}
              accessibilityLabel={`${isShown ? 'Masquer' : 'Afficher'} la couche ${label}`}
              onPress={() => onLayers({ ...layers, [id]: !isShown })}
              style={isShown && { borderColor: Colors[color] }}
            />
          </View>
        );
      })}
    </ScrollView>
  );
}

/**
 * The ids are the keys of what suggestionsFor returns, and the order here is the order on screen.
 * "as const" keeps them literal, so that found[id] type-checks.
 */
const SECTIONS = [
  { id: 'books', title: 'Livres', icon: 'book-open', color: 'gold' },
  { id: 'members', title: 'Membres', icon: 'user', color: 'red' },
  { id: 'depots', title: 'Points relais', icon: 'package', color: 'orange' },
] as const;

interface SuggestionsProps extends Pick<Props, 'onChoose'> {
  places: Required<MapData>;
  /**
   * Expected already trimmed, since the message for no results quotes it as it is.
   */
  text: string;
}

function Suggestions({ places, text, onChoose }: SuggestionsProps) {
  const found = suggestionsFor(places, text);
  // Kinds without a match lose their heading too. When none is left, the message for no results
  // takes their place.
  const sections = SECTIONS.filter(({ id }) => found[id].length > 0);
  return (
    <View style={styles.panel}>
      <ScrollView keyboardShouldPersistTaps="handled">
        {sections.length === 0 && (
          <Text {...a11yLive()} style={[texts.muted, styles.nothing]}>
            Aucun résultat pour « {text} »
          </Text>
        )}
        {sections.map(({ id, title, icon, color }) => (
          <View key={id}>
            <View style={styles.heading}>
              <Icon name={icon} size={13} color={Colors.textMuted} />
              <Text {...a11yHdr(2)} style={texts.label}>
                {title}
              </Text>
            </View>
            {found[id].map((suggestion, place) => {
              // Books carry a title where members and depots carry a name, so the kind has to be
              // checked before either is read.
              const name = suggestion.kind === 'book' ? suggestion.title : suggestion.name;
              const { sub } = suggestion;
              return (
                <ChoiceRow
                  // One title may stand at several places.
                  key={`${suggestion.id} ${place}`}
                  icon={icon}
                  iconColor={Colors[color]}
                  title={name}
                  titleLines={1}
                  detail={sub}
                  detailLines={1}
                  look="plain"
                  accessibilityLabel={sub ? `${name}, ${sub}` : name}
                  onPress={() => onChoose(suggestion)}
                />
              );
            })}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * "box-none" on the controls lets touches on their empty areas through to what lies beneath,
 * though the box spans the full width. The panel shrinks when room is short and otherwise grows to
 * 360, beyond which its content scrolls.
 */
const styles = themedStyles(() => ({
  controls: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    padding: Spacing.md,
    pointerEvents: 'box-none',
  },
  search: {
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    ...adaptiveShadow().card,
  },
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: Spacing.sm, paddingVertical: Spacing.sm },
  // The chips are translucent: without a ground the map would show through them.
  ground: { borderRadius: 20, backgroundColor: Colors.bgCard, ...adaptiveShadow().card },
  panel: {
    flexShrink: 1,
    maxHeight: 360,
    marginTop: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
    overflow: 'hidden',
    ...adaptiveShadow().card,
  },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingTop: 12,
    paddingHorizontal: 12,
  },
  nothing: { padding: Spacing.md, textAlign: 'center' },
}));
