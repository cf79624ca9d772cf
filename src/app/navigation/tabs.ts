import type { TranslationKey } from '../../i18n/fr';
import type { IconName } from '../../theme/iconName';
import { MARINE_COLORS } from '../../theme/palettes';
import type { TabParams } from './params';

interface TabEntry {
  icon: IconName;
  label: TranslationKey;
  /** The same in every palette. */
  accent: string;
}

export const tabs: Record<keyof TabParams, TabEntry> = {
  Home: { icon: 'home', label: 'tab.home', accent: MARINE_COLORS.gold },
  Catalogue: { icon: 'book-open', label: 'tab.catalogue', accent: MARINE_COLORS.gold },
  Borrows: { icon: 'refresh-cw', label: 'tab.transfers', accent: MARINE_COLORS.warning },
  Community: { icon: 'message-circle', label: 'tab.community', accent: '#001F5B' },
  Profile: { icon: 'user', label: 'tab.espace', accent: MARINE_COLORS.info },
};
