import { Text, View } from 'react-native';

import { WholeWords } from '../../../components/texts/WholeWords';
import { a11yText } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { layout, ONE_LINE, texts, TWO_LINES } from '../../../theme/texts';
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
        {hint ? (
          <OneLineText numberOfLines={ONE_LINE} style={[texts.fine, texts.italic]}>
            {hint}
          </OneLineText>
        ) : null}
      </View>
    ))}
  </View>
);

export const FigureCells = ({ figures }: { figures: Figure[] }) => (
  <View style={layout.wrap}>
    {figures.map(({ label, value, hint }) => (
      <View key={label} style={styles.cell}>
        <Text numberOfLines={TWO_LINES} style={[texts.label, styles.cellLabel]}>
          {label}
        </Text>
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
