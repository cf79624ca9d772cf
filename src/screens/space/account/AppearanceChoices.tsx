import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { IconLine } from '../../../components/texts/IconLine';
import { useLanguage, type LanguageCode } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/views/OneLineText';
import type { IconName } from '../../../theme/iconName';
import { PALETTES } from '../../../theme/palettes';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { useTheme } from '../../../theme/ThemeProvider';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { useBeforeLeaving } from '../Profile/beforeLeaving';

const THEMES = [
  { mode: 'sapin', label: 'Sapin', name: 'Vert Sapin', icon: 'tree' },
  { mode: 'marron', label: 'Bois', name: 'Marron Bois', icon: 'bookshelf' },
  { mode: 'marine', label: 'Marine', name: 'Bleu Marine', icon: 'anchor' },
  { mode: 'system', label: 'Auto', name: 'Automatique (système)', icon: 'smartphone' },
] as const satisfies { icon: IconName; [key: string]: string }[];

export function ThemeChoice() {
  const { mode, setMode } = useTheme();
  const beforeLeaving = useBeforeLeaving();
  const current = THEMES.find((theme) => theme.mode === mode);
  const choose = (next: typeof mode) => {
    if (next !== mode) beforeLeaving(() => void setMode(next));
  };
  return (
    <>
      {current && (
        <IconLine icon={current.icon} color={Colors.gold} text={`Actuellement : ${current.name}`} />
      )}
      <View style={layout.columns}>
        {THEMES.map((theme) => (
          <Tile
            key={theme.mode}
            label={theme.label}
            accessibilityLabel={`Thème ${theme.label}`}
            isChosen={theme.mode === mode}
            onPress={() => choose(theme.mode)}
          >
            {theme.mode === 'system' ? (
              <Icon
                name={theme.icon}
                size={24}
                color={theme.mode === mode ? Colors.gold : Colors.textMuted}
              />
            ) : (
              <View
                style={[
                  styles.swatch,
                  { backgroundColor: PALETTES[theme.mode].gold },
                  theme.mode === mode && styles.chosenSwatch,
                ]}
              />
            )}
          </Tile>
        ))}
      </View>
    </>
  );
}

const LANGUAGES: LanguageCode[] = ['fr', 'mg', 'en'];

export function LanguageChoice() {
  const { lang, setLang } = useLanguage();
  return (
    <>
      <View style={layout.columns}>
        {LANGUAGES.map((code) => (
          <Tile
            key={code}
            label={code.toUpperCase()}
            accessibilityLabel={`Choisir la langue ${code.toUpperCase()}`}
            isChosen={code === lang}
            onPress={() => void setLang(code)}
          />
        ))}
      </View>
      <OneLineText style={[texts.fine, texts.centred]}>Malagasy / Français / English</OneLineText>
    </>
  );
}

interface TileProps {
  label: string;
  accessibilityLabel: string;
  isChosen: boolean;
  onPress: () => void;
  children?: ReactNode;
}

const Tile = ({ label, accessibilityLabel, isChosen, onPress, children }: TileProps) => (
  <Touch
    label={accessibilityLabel}
    isChosen={isChosen}
    onPress={onPress}
    style={[styles.tile, isChosen && styles.chosen]}
  >
    {children}
    <OneLineText maxFontSizeMultiplier={1.4} style={[texts.small, isChosen && texts.accent]}>
      {label}
    </OneLineText>
  </Touch>
);

const styles = themedStyles(() => ({
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 48,
    paddingHorizontal: Spacing.xs,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
  swatch: {
    width: 24,
    height: 24,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 12,
  },
  chosenSwatch: { borderWidth: 2, borderColor: Colors.text },
}));
