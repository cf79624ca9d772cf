import { Text, type StyleProp, type TextStyle } from 'react-native';

import { texts } from '../../../theme/texts';
import { isEveryone, segmentsOf } from './mentions';

export const EVERYONE_COLOR = '#3b82f6';

interface Props {
  text?: string | null;
  style?: StyleProp<TextStyle>;
}

export function MentionText({ text, style }: Props) {
  if (!text) return null;
  return (
    <Text style={style}>
      {segmentsOf(text).map((segment, place) =>
        segment.isMention ? (
          <Text
            key={place}
            style={[texts.accent, isEveryone(segment.text) && { color: EVERYONE_COLOR }]}
          >
            {segment.text}
          </Text>
        ) : (
          segment.text
        ),
      )}
    </Text>
  );
}
