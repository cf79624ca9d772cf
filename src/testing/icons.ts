import { screen } from '@testing-library/react-native';
import { Path } from 'react-native-svg';

import { glyphs } from '../theme/glyphs';

/** Names the icons that a member sees, as in `theme/glyphs.ts`. */
export const icons = (place = screen.UNSAFE_root) =>
  place
    .findAllByType(Path)
    .map(({ props }) => Object.entries(glyphs).find(([, path]) => path === props.d)?.[0]);
