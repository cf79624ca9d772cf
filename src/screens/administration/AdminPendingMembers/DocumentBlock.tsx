import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { adminMembers, type AdminMember } from '../../../api/adminMembers';
import { Button } from '../../../components/buttons/Button';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { Picture } from '../../../platform/Picture';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn } from '../../../utils/a11y';
import { mediaAddress } from '../../../utils/mediaAddress';
import { DocPreviewModal } from './DocPreviewModal';
import { documentState } from './registration';

interface Props {
  member: AdminMember;
  onJudged: (verified: 0 | 1) => void;
}

/** The proof of residence. A verdict on it decides nothing about the registration. */
export function DocumentBlock({ member, onJudged }: Props) {
  const { uuid, name, residence_doc_verified: verified } = member;
  const { send, isBusy } = useSend();
  const { showToast } = useToast();
  const [isOpen, setOpen] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const address = mediaAddress(member.residence_doc_url);
  if (!address) {
    return <Notice tone="danger" icon="alert-triangle" text="Aucun certificat de résidence fourni" />;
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
    <View style={styles.group}>
      <View style={styles.line}>
        <Text style={[texts.label, styles.half]}>Certificat de résidence</Text>
        <StatusBadge label={label} icon={icon} variant={tone} />
      </View>
      <Text style={texts.small}>
        {
          "Touchez l'image pour l'agrandir, pincez pour zoomer et déplacez pour examiner le document."
        }
      </Text>
      <Pressable
        {...a11yBtn('Agrandir le certificat de résidence')}
        onPress={() => setOpen(true)}
        style={styles.picture}
      >
        {hasFailed ? (
          <Text style={styles.failed}>Document indisponible</Text>
        ) : (
          <Picture source={address} fit="contain" onError={() => setFailed(true)} />
        )}
      </Pressable>
      {verified !== 1 && (
        <View style={styles.line}>
          <Button
            look="green"
            size="card"
            icon="check"
            label="Valider le doc"
            accessibilityLabel="Valider le certificat"
            loading={isBusy()}
            onPress={() => judge(1)}
            style={styles.half}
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
              style={styles.half}
            />
          )}
        </View>
      )}
      <DocPreviewModal
        visible={isOpen}
        uri={address}
        title={`Certificat — ${name}`}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  group: { gap: Spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  half: { flex: 1 },
  picture: {
    justifyContent: 'center',
    height: 180,
    overflow: 'hidden',
    borderRadius: Radius.md,
    backgroundColor: '#EFEFEF',
  },
  failed: { ...texts.small, color: '#4A4A4A', textAlign: 'center' },
}));
