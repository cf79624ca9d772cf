import type { Borrow } from '../../../api/borrows';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { themedStyles } from '../../../theme/themedStyles';
import { ContactButton } from './ContactButton';
import { greeting, requestFacts } from './loanTexts';

interface Props {
  request: Borrow;
  /** In place of a missing name: in the conversation, and for screen readers. */
  unnamed: string;
  unnamedSpoken: string;
}

export function RequesterContact({ request, unnamed, unnamedSpoken }: Props) {
  const { title, author, name, memberUuid, phone, address } = requestFacts(request);
  const spokenName = name || unnamedSpoken;
  return (
    <>
      <PhoneLink phone={phone} name={spokenName} />
      <IconLine icon="map-pin" text={address} lines={2} />
      {memberUuid && (
        <ContactButton
          accessibilityLabel={`Contacter ${spokenName} par message`}
          userUuid={memberUuid}
          name={name || unnamed}
          bookUuid={request.book_uuid}
          message={greeting(name, title, author)}
          style={styles.write}
        />
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  write: { alignSelf: 'flex-start', marginTop: 6 },
}));
