import type { Position } from '../../api/places';
import type { Palette } from '../../theme/palettes';
import { pickerScript } from './generated/pickerScript';
import type { PickerPageSettings } from './page/pickerPage';
import { pageText } from './pageText';

export const buildPickerHtml = (startingPoint: Position | null, palette: Palette) =>
  pageText<PickerPageSettings>({
    title: 'Position',
    script: pickerScript,
    settings: { startingPoint },
    palette,
  });
