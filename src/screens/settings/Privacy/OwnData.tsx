import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { preferences } from '../../../api/preferences';
import { buildSettings } from '../../../buildSettings';
import { Button } from '../../../components/buttons/Button';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { SectionCard } from '../../../components/lists/SectionCard';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useStillHere } from '../../../hooks/useStillHere';
import { saveFile } from '../../../platform/device/saveFile';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

export function OwnData() {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const isStillHere = useStillHere();
  const [isExporting, run] = useBusy();

  const exportData = async () => {
    const { success, data, message } = await preferences.exportData();
    if (!isStillHere()) return;
    if (!success) {
      TeziAlert.show('Erreur', message || 'Export impossible.');
      return;
    }
    const notice = await saveFile({
      name: 'mes-donnees-tezi-varandel.json',
      type: 'application/json',
      title: 'Mes données Tezi Varandel',
      text: JSON.stringify(data ?? null, null, 2),
    });
    if (notice) showToast(notice);
  };
  const tellFailure = () => {
    if (isStillHere()) TeziAlert.show('Erreur', "Impossible d'exporter les données.");
  };

  return (
    <>
      <SectionCard title="Mes données">
        <ChoiceRow
          look="plain"
          icon="download"
          title="Télécharger mes données"
          detail="Export JSON : profil, livres, emprunts, avis"
          end={isExporting && <Spinner />}
          disabled={isExporting}
          onPress={() => void run(() => exportData().catch(tellFailure))}
          style={styles.export}
        />
        <View style={styles.deletion}>
          <View style={layout.lines}>
            <Text style={[texts.strong, { color: Colors.danger }]}>Supprimer mon compte</Text>
            <Text style={texts.small}>
              Toutes vos données seront effacées définitivement. Cette action est irréversible.
            </Text>
          </View>
          <Button
            look="dangerOutline"
            size="card"
            label="Supprimer"
            onPress={() => navigation.navigate('Profile')}
          />
        </View>
      </SectionCard>
      <Text style={[texts.fine, styles.note]}>
        {`Tezi Varandel respecte votre vie privée. Vos données ne sont jamais vendues ni partagées avec des tiers à des fins commerciales. Elles sont hébergées sur des serveurs sécurisés (${buildSettings.dataHosts}) et protégées conformément aux bonnes pratiques de sécurité.`}
      </Text>
    </>
  );
}

const styles = themedStyles(() => ({
  export: { marginHorizontal: -12 },
  deletion: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  note: { paddingHorizontal: Spacing.sm, color: Colors.textMuted, textAlign: 'center' },
}));
