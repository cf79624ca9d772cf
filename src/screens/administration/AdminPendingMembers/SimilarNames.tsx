import { Text, View } from 'react-native';

import type { SimilarNameMatch } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { similarityMatchLabel, statusPill } from './registration';

interface Props {
  matches: SimilarNameMatch[];
  onOpenProfile: (uuid: string) => void;
}

export const SimilarNames = ({ matches, onOpenProfile }: Props) => (
  <View style={layout.stack}>
    {matches.length > 0 ? (
      <Notice
        tone="warning"
        icon="alert-triangle"
        title={`Noms similaires trouvés (${matches.length})`}
        text="Vérifiez s'il s'agit d'un doublon d'inscription (même personne, téléphone différent)."
      />
    ) : (
      <Notice
        tone="success"
        icon="check-circle"
        title="Aucun nom similaire trouvé"
        text="Ce nom n'a pas de correspondance dans la base."
      />
    )}
    {matches.map((match) => (
      <Match key={match.uuid} match={match} onOpen={() => onOpenProfile(match.uuid)} />
    ))}
  </View>
);

function Match({ match, onOpen }: { match: SimilarNameMatch; onOpen: () => void }) {
  const { name, status, phone, email, similarity_score: score = 0, match_type } = match;
  const pill = statusPill(status);
  return (
    <View style={styles.match}>
      <View style={layout.row}>
        <Text style={[texts.strong, layout.fill]}>{name}</Text>
        <StatusBadge label={pill.label} variant={pill.tone} />
      </View>
      <IconLine icon="phone" text={phone} />
      <IconLine icon="mail" text={email} />
      <Text style={texts.fine}>
        {`Score : ${Math.round(100 * score)}% • ${similarityMatchLabel(match_type)}`}
      </Text>
      {status === 'active' && (
        <Button
          look="outline"
          size="card"
          icon="eye"
          label="Voir"
          accessibilityLabel={`Voir le profil de ${name}`}
          onPress={onOpen}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  match: {
    gap: 4,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
}));
