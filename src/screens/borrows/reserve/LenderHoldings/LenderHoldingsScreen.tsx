import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { borrows } from '../../../../api/borrows';
import { failureOf } from '../../../../api/client/errors';
import { EmptyState } from '../../../../components/pages/EmptyState';
import { PageNotice } from '../../../../components/pages/PageNotice';
import { ScrollPage } from '../../../../components/pages/ScrollPage';
import { useRecord } from '../../../../hooks/useRecord';
import { useNow } from '../../../../hooks/useTimed';
import { a11yHdr } from '../../../../platform/a11y';
import { texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors } from '../../../../theme/tokens';
import { groupHoldings, HoldingCard, type Holding } from './HoldingCard';

const askForHoldings = () =>
  borrows.holdings().catch((error: unknown) => {
    if (failureOf(error) !== 'cut') throw error;
    throw new Error('Erreur réseau. Vérifiez votre connexion.');
  });

/** This page has no route yet. */
export function LenderHoldingsScreen() {
  const navigation = useNavigation();
  const held = useRecord(['holdings'], askForHoldings, {
    shows: ['loans'],
    freshFor: 0,
    refusal: 'Impossible de charger vos emprunts en cours.',
  });
  const { data: rows = [], failure, isLoading, refresh } = held;
  const { late, current, undated } = groupHoldings(rows, useNow());

  const leave = () =>
    navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Borrows');
  return (
    <ScrollPage title="Mes livres empruntés" right={false} onBack={leave} records={[held]}>
      {isLoading ? (
        <PageNotice isWaiting />
      ) : failure ? (
        <EmptyState
          icon="cloud-off"
          title="Erreur de chargement"
          subtitle={failure}
          action={() => void refresh()}
          actionLabel="Réessayer"
        />
      ) : rows.length === 0 ? (
        <EmptyState
          icon="book-open"
          title="Aucun emprunt en cours"
          subtitle="Lorsqu'un de vos livres sera emprunté, vous le verrez ici pour suivre son retour."
        />
      ) : (
        <>
          <Group title="En retard" color={Colors.danger} holdings={late} />
          <Group title="Emprunts en cours" holdings={current} />
          <Group title="À remettre bientôt" holdings={undated} />
        </>
      )}
    </ScrollPage>
  );
}

interface GroupProps {
  title: string;
  color?: string;
  holdings: Holding[];
}

function Group({ title, color = Colors.text, holdings }: GroupProps) {
  if (holdings.length === 0) return null;
  return (
    <View style={styles.group}>
      <Text {...a11yHdr(2)} style={[texts.heading, { color }]}>
        {`${title} (${holdings.length})`}
      </Text>
      {holdings.map((holding) => (
        <HoldingCard key={holding.loan.uuid} holding={holding} />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  group: { gap: 12 },
}));
