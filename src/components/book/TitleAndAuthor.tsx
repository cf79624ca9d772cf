import { texts } from '../../theme/texts';
import { ShortText } from '../texts/ShortText';

interface Props {
  title: string;
  author?: string | null;
  look?: 'medium' | 'strong' | 'heading';
}

export const TitleAndAuthor = ({ title, author, look = 'strong' }: Props) => (
  <>
    <ShortText lines={2} style={texts[look]}>
      {title}
    </ShortText>
    {author ? (
      <ShortText lines={1} style={texts.small}>
        {author}
      </ShortText>
    ) : null}
  </>
);
