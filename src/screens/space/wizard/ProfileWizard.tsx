import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { IconTouchable } from '../../../components/icons/Icon';
import { Layer } from '../../../components/sheets/Layer';
import { LayerPage } from '../../../components/sheets/LayerPage';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { useWizard } from './useWizard';
import { STEPS } from './wizardEntries';
import { BioStep, CityStep, GenresStep, LanguageStep, PhotoStep } from './WizardSteps';

interface Props extends WizardProps {
  visible: boolean;
}

export const ProfileWizard = ({ visible, ...wizard }: Props) => (
  <Layer
    opaque
    visible={visible}
    animation="slide"
    label="Compléter mon profil"
    onClose={wizard.onClose}
  >
    <Wizard {...wizard} />
  </Layer>
);

interface WizardProps {
  onClose: () => void;
  user: User | null;
  onDone: () => Promise<unknown>;
}

function Wizard({ user, onClose, onDone }: WizardProps) {
  const wizard = useWizard({ user, onClose, onDone });
  const { place, step, isLast, entries, isBusy, goOn } = wizard;
  const fields = { entries, onChange: wizard.change };
  return (
    <LayerPage
      bodyKey={step.key}
      header={
        <>
          <View style={styles.header}>
            <IconTouchable
              name="x"
              color={Colors.textMuted}
              accessibilityLabel="Fermer le wizard de complétion de profil"
              onPress={onClose}
            />
            <View style={layout.fill}>
              <Text {...a11yHdr()} style={texts.title}>
                Compléter mon profil
              </Text>
              <Text aria-live="polite" style={texts.small}>
                {`Étape ${place + 1}/${STEPS.length} · ${step.title}`}
              </Text>
            </View>
          </View>
          <ProgressBar percent={(100 * (place + 1)) / STEPS.length} height={3} />
        </>
      }
      footer={
        // New buttons at each step: a double tap goes on by one step, not two.
        <View key={place} style={layout.columns}>
          <OutlineButton
            label="Passer"
            accessibilityLabel="Passer cette étape"
            disabled={isBusy}
            onPress={goOn}
            style={layout.fill}
          />
          <GoldButton
            label={isLast ? 'Terminer' : 'Suivant'}
            accessibilityLabel={isLast ? 'Terminer et enregistrer mon profil' : 'Étape suivante'}
            disabled={!step.isValid(entries)}
            loading={isBusy}
            onPress={goOn}
            style={layout.fill}
          />
        </View>
      }
    >
      <Text {...a11yHdr(2)} style={[texts.heading, texts.centred]}>
        {step.subtitle}
      </Text>
      {step.key === 'photo' && <PhotoStep {...fields} avatarUrl={user?.avatar_url} />}
      {step.key === 'bio' && <BioStep {...fields} />}
      {step.key === 'genres' && <GenresStep {...fields} />}
      {step.key === 'city' && (
        <CityStep {...fields} isLocating={wizard.isLocating} onLocate={wizard.locate} />
      )}
      {step.key === 'lang' && <LanguageStep {...fields} />}
    </LayerPage>
  );
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    padding: Spacing.sm,
  },
}));
