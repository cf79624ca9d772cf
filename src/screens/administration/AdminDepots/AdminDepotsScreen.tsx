import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { isInService, places, type Depot } from '../../../api/places';
import { relayPoints, type RelayPointChanges } from '../../../api/relayPoints';
import { IconTouchable } from '../../../components/icons/Icon';
import { ListPage } from '../../../components/pages/ListPage';
import { ask } from '../../../feedback/ask';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { backToDashboard } from '../../../utils/backToDashboard';
import { EditPointSheet } from './EditPointSheet';
import { NewPointSheet } from './NewPointSheet';
import { PointCard, PointPlaceholder } from './PointCard';
import { useNewPoint } from './useNewPoint';

export function AdminDepotsScreen() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const { send, isBusy } = useSend();
  const [edited, setEdited] = useState<Depot | null>(null);
  const list = usePaginatedList({
    key: ['managed relay points'],
    fetcher: () => places.depots(),
    pageSize: Infinity,
    shows: ['copies'],
    failure: () => t('admin.common.networkError'),
  });
  const newPoint = useNewPoint();

  const patch = ({ id }: Depot, changes: RelayPointChanges) =>
    list.change((rows) =>
      rows.map((row) => {
        // Records carry the opening hours as `opening_hours` and as `hours`.
        const hours = 'opening_hours' in changes ? changes.opening_hours : row.hours;
        return row.id === id ? { ...row, ...changes, hours } : row;
      }),
    );

  const toggle = (depot: Depot) => {
    const { id, name, book_count: count = 0 } = depot;
    const next = isInService(depot) ? 0 : 1;
    const save = async () => {
      const answer = await send(() => relayPoints.change(id, { is_active: next }), {
        key: String(id),
        done: `${name} ${next ? 'activé' : 'désactivé'}`,
        refusal: t('admin.common.error'),
        failure: () => t('admin.common.error'),
      });
      if (answer) patch(depot, { is_active: next });
    };
    if (next || count === 0) {
      void save();
      return;
    }
    ask(
      t('admin.common.confirm'),
      `${name} contient ${count} livre(s). Ces livres ne seront plus visibles sur la carte.`,
      {
        no: t('admin.common.cancel'),
        yes: t('admin.common.confirm'),
        onYes: save,
        isDestructive: true,
        by: 'phone',
      },
    );
  };

  return (
    <>
      <ListPage
        right={
          <IconTouchable
            name="plus"
            accessibilityLabel="Créer un point relais"
            onPress={newPoint.open}
          />
        }
        onBack={() => backToDashboard(navigation)}
        backLabel="Retour au tableau de bord admin"
        list={list}
        skeleton={PointPlaceholder}
        empty={{ icon: 'map-pin', title: t('admin.common.empty') }}
        renderItem={({ item }) => (
          <PointCard
            depot={item}
            isBusy={isBusy(String(item.id))}
            onToggle={() => toggle(item)}
            onEdit={() => setEdited(item)}
          />
        )}
      />
      <EditPointSheet depot={edited} onClose={() => setEdited(null)} onSaved={patch} />
      <NewPointSheet point={newPoint} />
    </>
  );
}
