import { useState } from 'react';
import { Text, View } from 'react-native';

import { adminMembers, type AdminMember } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useToast } from '../../../feedback/useToast';
import { useResidenceDoc } from '../../../hooks/useResidenceDoc';
import { useSend } from '../../../hooks/useSend';
import { Picture } from '../../../platform/views/Picture';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';
import { DocPreviewModal } from './DocPreviewModal';
import { documentState } from './registration';

interface Props {
  member: AdminMember;
  onJudged: (verified: 0 | 1) => void;
}

export function DocumentBlock({ member, onJudged }: Props) {
  const { uuid, name, residence_doc_verified: verified } = member;
  const { send, isBusy } = useSend();
  const { showToast } = useToast();
  const [isOpen, setOpen] = useState(false);
  const [isBroken, setBroken] = useState(false);
  const { picture, hasFailed } = useResidenceDoc(member.residence_doc_url);
  if (!member.residence_doc_url) {
    return (
      <Notice tone="danger" icon="alert-triangle" text="Aucun certificat de résidence fourni" />
    );
  }

  const judge = async (verdict: 0 | 1) => {
    const answer = await send(() => adminMembers.judgeDocument(uuid, verdict), {
      refusal: 'Erreur lors de la vérification',
      failure: () => 'Erreur réseau lors de la vérification du certificat',
    });
    if (!answer) return;
    onJudged(verdict);
    showToast(answer.message || (verdict ? 'Certificat validé' : 'Certificat rejeté'));
  };
  const { label, tone, icon } = documentState(member);
  return (
    <View style={layout.stack}>
      <View style={layout.row}>
        <Text style={[texts.label, layout.fill]}>Certificat de résidence</Text>
        <StatusBadge label={label} icon={icon} variant={tone} />
      </View>
      <Text style={texts.small}>
        {
          "Touchez l'image pour l'agrandir, pincez pour zoomer et déplacez pour examiner le document."
        }
      </Text>
      <Touch
        label="Agrandir le certificat de résidence"
        disabled={!picture}
        onPress={() => setOpen(true)}
        style={styles.picture}
      >
        {hasFailed || isBroken ? (
          <Text style={styles.failed}>Document indisponible</Text>
        ) : (
          picture && <Picture source={picture} fit="contain" onError={() => setBroken(true)} />
        )}
      </Touch>
      {verified !== 1 && (
        <View style={layout.row}>
          <Button
            look="green"
            size="card"
            icon="check"
            label="Valider le doc"
            accessibilityLabel="Valider le certificat"
            loading={isBusy()}
            onPress={() => judge(1)}
            style={layout.fill}
          />
          {verified !== 0 && (
            <Button
              look="dangerOutline"
              size="card"
              icon="x"
              label="Rejeter le doc"
              accessibilityLabel="Rejeter le certificat"
              disabled={isBusy()}
              onPress={() => judge(0)}
              style={layout.fill}
            />
          )}
        </View>
      )}
      <DocPreviewModal
        visible={isOpen}
        uri={picture}
        title={`Certificat — ${name}`}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  picture: {
    justifyContent: 'center',
    height: 180,
    overflow: 'hidden',
    borderRadius: Radius.md,
    backgroundColor: '#EFEFEF',
  },
  failed: { ...texts.small, color: '#4A4A4A', textAlign: 'center' },
}));
