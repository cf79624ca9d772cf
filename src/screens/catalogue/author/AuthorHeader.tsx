import { useState } from 'react';
import { Text, View } from 'react-native';

import type { Author } from '../../../app/navigation/params';
import { a11yHdr, a11yHidden } from '../../../utils/a11y';
import { Picture } from '../../../platform/Picture';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

const initialsOf = (name?: string | null) =>
  (name ?? '')
    .split(' ')
    .map(([first]) => first)
    .slice(0, 2)
    .join('');

export function AuthorHeader({ author }: { author: Author }) {
  const { name, portraitUrl, nationality, bio } = author;
  const [hasFailed, setFailed] = useState(false);
  return (
    <>
      <View style={styles.row}>
        <View {...a11yHidden} style={styles.portrait}>
          {portraitUrl && !hasFailed ? (
            <Picture source={portraitUrl} onError={() => setFailed(true)} />
          ) : (
            <Text style={styles.initials}>{initialsOf(name)}</Text>
          )}
        </View>
        <View style={styles.names}>
          <Text {...a11yHdr(1)} style={styles.name}>
            {name}
          </Text>
          {nationality ? <Text style={styles.nationality}>{nationality}</Text> : null}
        </View>
      </View>
      {bio ? <Text style={styles.bio}>{bio}</Text> : null}
    </>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md },
  portrait: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: Colors.goldBorder,
    borderRadius: 36,
    backgroundColor: Colors.goldBg,
  },
  initials: { color: Colors.gold, fontFamily: Typography.serif, fontSize: 24 },
  names: { flex: 1, gap: 2 },
  name: { color: Colors.text, fontFamily: Typography.serif, fontSize: 22, lineHeight: 29 },
  nationality: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  bio: {
    marginTop: Spacing.md,
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 23,
  },
}));
