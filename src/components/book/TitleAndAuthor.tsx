import { Text } from 'react-native';

import { ONE_LINE, texts, TWO_LINES } from '../../theme/texts';

interface Props {
  title: string;
  author?: string | null;
  look?: 'medium' | 'strong' | 'heading';
}

export const TitleAndAuthor = ({ title, author, look = 'strong' }: Props) => (
  <>
    <Text numberOfLines={TWO_LINES} style={texts[look]}>
      {title}
    </Text>
    {author ? (
      <Text numberOfLines={ONE_LINE} style={texts.small}>
        {author}
      </Text>
    ) : null}
  </>
);
