import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { FlatList, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { failureOf } from '../../../api/client/errors';
import { isPrivate, salons, type Salon } from '../../../api/salons';
import type { MainStackParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { Notice } from '../../../components/notices/Notice';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Page } from '../../../components/pages/Page';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { IconLine } from '../../../components/texts/IconLine';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ask } from '../../../feedback/ask';
import { useClosePage } from '../../../hooks/useClosePage';
import { useSend } from '../../../hooks/useSend';
import { RefreshControl } from '../../../platform/views/RefreshControl';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { useSalon } from '../shared/useSalon';
import { MemberRow } from './MemberRow';

export function CorvaneDetailScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'CorvaneDetail'>>();
  const { user } = useAuth();
  const { bottom } = useSafeAreaInsets();
  const navigation = useNavigation();
  const record = useSalon(params.uuid, {
    // Members can do nothing about a refusal.
    toastFor: (error) => failureOf(error) !== 'refused',
  });
  const { salon, isMod, isArchived, isRefreshing, refresh } = record;

  if (!salon) return <RecordPlaceholder title={params.name ?? 'Salon'} record={record} />;
  const { members = [], member_count: count = 0 } = salon;
  return (
    <Page
      title={salon.name}
      right={
        isMod && (
          <IconTouchable
            name="edit-3"
            size={20}
            accessibilityLabel="Modifier le salon"
            onPress={() => navigation.navigate('CorvaneForm', { salon })}
          />
        )
      }
    >
      <FlatList
        data={members}
        keyExtractor={({ uuid }) => uuid}
        renderItem={({ item: member }) => (
          <MemberRow
            salon={salon.uuid}
            member={member}
            canManage={isMod && member.uuid !== user?.uuid}
            isArchived={isArchived}
          />
        )}
        ListHeaderComponent={
          <>
            <About salon={salon} isArchived={isArchived} />
            {/* The service lists the members for members only. */}
            {members.length > 0 && (
              <SectionTitle style={styles.title}>{`Membres (${count})`}</SectionTitle>
            )}
          </>
        }
        ListFooterComponent={isMod && !isArchived ? <ModeratorZone salon={salon} /> : null}
        contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}
        refreshControl={
          <RefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} />
        }
      />
    </Page>
  );
}

function About({ salon, isArchived }: { salon: Salon; isArchived: boolean }) {
  const { theme, description, creator_name: creator, created_at: created } = salon;
  const day = formatDate(created, { weekday: undefined });
  return (
    <Card style={styles.about}>
      <View style={layout.wrap}>
        {theme ? <StatusBadge size="md" variant="gold" icon="tag" label={theme} /> : null}
        {isPrivate(salon) ? (
          <StatusBadge size="md" icon="lock" label="Salon privé" />
        ) : (
          <StatusBadge size="md" variant="success" icon="globe" label="Salon public" />
        )}
      </View>
      {description ? <Text style={texts.body}>{description}</Text> : null}
      <IconLine icon="users" text={counted(salon.member_count ?? 0, 'membre')} />
      <Text style={texts.small}>
        {'Créé par '}
        <Text style={texts.accent}>{creator}</Text>
        {day && ` le ${day}`}
      </Text>
      {isArchived && <Notice tone="danger" icon="archive" text="Ce salon est archivé" />}
    </Card>
  );
}

function ModeratorZone({ salon: { uuid } }: { salon: Salon }) {
  const { send, isBusy } = useSend();
  const closePage = useClosePage();
  const archive = async () => {
    if (await send(() => salons.archive(uuid), { done: 'Salon archivé' })) closePage();
  };
  const askToArchive = () =>
    ask('Archiver ce salon ?', 'Les membres ne pourront plus envoyer de messages.', {
      yes: 'Archiver',
      onYes: archive,
      isDestructive: true,
      icon: 'archive',
    });
  return (
    <View style={styles.zone}>
      <IconLine icon="alert-triangle" text="Zone modérateur" color={Colors.danger} />
      <Button
        look="dangerOutline"
        icon="archive"
        label="Archiver le salon"
        loading={isBusy()}
        onPress={askToArchive}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { padding: Spacing.md, paddingTop: Spacing.sm },
  about: { gap: 12 },
  title: { marginTop: Spacing.lg, marginBottom: Spacing.xs },
  zone: {
    gap: 12,
    marginTop: Spacing.lg,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.dangerBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.dangerCard,
  },
}));
