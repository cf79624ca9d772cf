import { Text, View } from 'react-native';

import { ShortText } from '../../../components/texts/ShortText';
import { WholeWords } from '../../../components/texts/WholeWords';
import { a11yText } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Typography } from '../../../theme/tokens';

export interface Figure {
  label: string;
  value: string | number;
  hint?: string | false;
}

export const FigureTiles = ({ figures }: { figures: Figure[] }) => (
  <View style={layout.wrap}>
    {figures.map(({ label, value, hint }) => (
      <View
        key={label}
        {...a11yText(`${label} : ${parseFloat(String(value))}`)}
        style={styles.tile}
      >
        <Text maxFontSizeMultiplier={1.4} style={styles.number}>
          {value}
        </Text>
        <WholeWords style={texts.fine}>{label}</WholeWords>
        {hint ? <Text style={[texts.fine, texts.italic]}>{hint}</Text> : null}
      </View>
    ))}
  </View>
);

export const FigureCells = ({ figures }: { figures: Figure[] }) => (
  <View style={layout.wrap}>
    {figures.map(({ label, value, hint }) => (
      <View key={label} style={styles.cell}>
        <ShortText lines={2} style={[texts.label, styles.cellLabel]}>
          {label}
        </ShortText>
        <Text style={texts.medium}>
          {value}
          {hint ? <Text style={texts.fine}>{`  ${hint}`}</Text> : null}
        </Text>
      </View>
    ))}
  </View>
);

const styles = themedStyles(() => ({
  tile: {
    flexGrow: 1,
    flexBasis: '46%',
    paddingVertical: 10,
    paddingHorizontal: 12,
    ...frame(),
  },
  number: { color: Colors.gold, fontFamily: Typography.serif, fontSize: 20, lineHeight: 26 },
  cell: { flexGrow: 1, flexBasis: '46%' },
  cellLabel: { fontSize: 10, letterSpacing: 0.4 },
}));
