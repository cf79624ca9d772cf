import type { StyleProp, ViewStyle } from 'react-native';

import type { IconName } from '../../theme/iconName';
import { Spacing } from '../../theme/tokens';
import { Notice } from './Notice';

interface Props {
  icon?: IconName;
  text: string;
  style?: StyleProp<ViewStyle>;
}

/** Explains a page, above its list. What the member must notice is an `InfoBanner`. */
export const GoldNote = ({ style, ...note }: Props) => (
  <Notice tone="gold" {...note} style={[margins, style]} />
);

const margins = { marginHorizontal: Spacing.md, marginVertical: Spacing.sm };
