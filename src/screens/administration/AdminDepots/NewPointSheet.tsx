import { Text, View, type ViewStyle } from 'react-native';

import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { WeeklyHoursEditor } from '../../../components/hours/WeeklyHoursEditor';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { FieldScrollView } from '../../../components/pages/FieldScrollView';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { PHONE_EXAMPLE } from '../../../utils/phone';
import { PlaceFields } from './PlaceFields';
import { ResponsibleField } from './ResponsibleField';
import type { NewPoint } from './useNewPoint';

export function NewPointSheet({ point }: { point: NewPoint }) {
  const { t } = useLanguage();
  const { draft, change, place, isCreating } = point;
  const isNaming = place.search === 'map';
  return (
    <BottomSheet
      holdsList
      visible={point.isOpen}
      title="Créer un point relais"
      snapHeight="90%"
      showCloseBtn={false}
      staysOnOutsideTap
      locked={isCreating}
      onClose={point.close}
      onClosed={point.onClosed}
      footer={
        <ConfirmButtons
          label={t('admin.common.create')}
          loading={isCreating}
          disabled={place.search !== null}
          onPress={point.create}
          cancelLabel={t('admin.common.cancel')}
          cannotCancel={isCreating}
          onCancel={point.close}
        />
      }
    >
      <FieldScrollView style={styles.scroller} contentContainerStyle={styles.fields}>
        <Text style={texts.small}>Renseignez les informations du nouveau point relais.</Text>
        <Input
          label="Nom"
          required
          placeholder="Nom du point relais"
          value={draft.name}
          onChangeText={(name) => change({ name })}
          style={layout.field}
        />
        <PlaceFields place={place} onOpenMap={point.openMap} />
        <Input
          label="Téléphone"
          placeholder={PHONE_EXAMPLE}
          keyboardType="phone-pad"
          value={draft.phone}
          onChangeText={(phone) => change({ phone })}
          style={layout.field}
        />
        <ResponsibleField
          chosen={draft.responsible}
          search={draft.search}
          onSearch={(search) => change({ search })}
          onChoose={(responsible) => change({ responsible, search: '' })}
        />
        <View style={layout.stack}>
          <FieldLabel>{"Horaires d'ouverture"}</FieldLabel>
          <WeeklyHoursEditor schedule={draft.week} onChange={(week) => change({ week })} />
        </View>
      </FieldScrollView>
      {(isCreating || isNaming) && (
        <View accessible style={styles.waiting}>
          <Spinner size="large" />
          <Text style={[texts.medium, texts.centred]}>
            {isCreating
              ? 'Création du point relais…'
              : "Recherche de l'adresse à partir de la position épinglée…"}
          </Text>
        </View>
      )}
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  // Members found stand above their search field: browsers would scroll them out of sight.
  scroller: { overflowAnchor: 'none' } as ViewStyle,
  fields: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
  // Covers the fields while the app waits: text typed then could be missing from the saved point.
  waiting: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
    backgroundColor: Colors.bgCard,
    opacity: 0.95,
  },
}));
