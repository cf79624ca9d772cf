import { useNavigation } from '@react-navigation/native';
import type { ComponentProps, ReactNode } from 'react';
import { Text, View } from 'react-native';

import { failureOf } from '../../../api/client/errors';
import { organization, type OrganizationAdmin } from '../../../api/organization';
import { buildSettings } from '../../../buildSettings';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { Avatar } from '../../../components/members/Avatar';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { Notice } from '../../../components/notices/Notice';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { useOrganization } from './useOrganization';

export function AdminOrganizationScreen() {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const navigation = useNavigation();
  const { record, form, place, save } = useOrganization();
  const admins = useRecord(['admin', 'owners'], organization.admins);
  const { values, change, isSending } = form;
  const { latitude, longitude } = values;
  const openMap = () =>
    navigation.navigate('LocationPicker', {
      initialLat: latitude ?? undefined,
      initialLng: longitude ?? undefined,
      returnScreen: 'AdminOrganization',
    });
  const clearPosition = () => {
    place.clear();
    change({ latitude: null, longitude: null });
    showToast(t('admin.organization.geoloc_cleared'));
  };
  return (
    <Page
      right={false}
      onBack={() => backToDashboard(navigation)}
      backLabel={t('admin.common.back').trim()}
    >
      {record.isLoading && <PageNotice isWaiting />}
      {!record.data && record.failure && (
        <EmptyState
          icon="cloud-off"
          title={t(
            failureOf(record.error) === 'cut' ? 'admin.common.networkError' : 'admin.common.error',
          )}
          subtitle={record.failure}
          action={record.retry}
          actionLabel="Réessayer"
        />
      )}
      {record.data && (
        <ScrollPage embedded records={[record, admins]}>
          <InfoBanner message={t('admin.organization.info_banner')} />
          <Identity field={form.field} />
          <Owner
            record={admins}
            chosen={values.default_owner_id}
            disabled={isSending}
            onChoose={(id) => change({ default_owner_id: id })}
          />
          <HeadOffice
            latitude={latitude}
            longitude={longitude}
            disabled={isSending}
            isLocating={place.search === 'phone'}
            isPhoneLost={place.isPhoneLost}
            onLocate={place.findPhone}
            onOpenMap={openMap}
            onClear={clearPosition}
          />
          <Button icon="check" label={t('admin.common.save')} loading={isSending} onPress={save} />
        </ScrollPage>
      )}
    </Page>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={layout.stack}>
    <SectionTitle look="capitals">{title}</SectionTitle>
    {children}
  </View>
);

type TextName = 'name' | 'description' | 'email' | 'phone' | 'whatsapp' | 'address';

function Identity({ field }: { field: (name: TextName) => ComponentProps<typeof Input> }) {
  const { t } = useLanguage();
  const labelled = (name: TextName) => ({
    ...field(name),
    label: t(`admin.organization.field_${name}`),
  });
  return (
    <>
      <Section title={t('admin.organization.section_identity')}>
        <Input {...labelled('name')} required placeholder="Tezi Varandel" />
        <Input
          {...labelled('description')}
          multiline
          placeholder={t('admin.organization.field_description_placeholder')}
        />
      </Section>
      <Section title={t('admin.organization.section_contact')}>
        <Input
          {...labelled('email')}
          keyboardType="email-address"
          autoCapitalize="none"
          placeholder={buildSettings.contactEmail}
        />
        <Input
          {...labelled('phone')}
          keyboardType="phone-pad"
          placeholder={buildSettings.phoneExample}
        />
        <Input
          {...labelled('whatsapp')}
          keyboardType="phone-pad"
          placeholder={buildSettings.phoneExampleIntl}
        />
        <Input
          {...labelled('address')}
          multiline
          placeholder={t('admin.organization.field_address_placeholder')}
        />
      </Section>
    </>
  );
}

interface OwnerProps {
  record: { data?: OrganizationAdmin[]; failure: string | null; retry: () => void };
  chosen: number | null;
  disabled: boolean;
  onChoose: (id: number | null) => void;
}

function Owner({ record, chosen, disabled, onChoose }: OwnerProps) {
  const { data: admins, failure } = record;
  return (
    <Section title="Propriétaire par défaut">
      <Text style={texts.medium}>{"Propriétaire des livres de l'organisation"}</Text>
      {!admins && failure !== null && <LoadFailure record={record} />}
      {admins?.length === 0 ? (
        <Text style={texts.small}>
          Aucun super_admin actif trouvé. Créez un utilisateur super_admin pour pouvoir figer le
          propriétaire par défaut.
        </Text>
      ) : (
        <SidewaysRow>
          {admins?.map((admin) => (
            <OwnerChip
              key={admin.id}
              admin={admin}
              isChosen={admin.id === chosen}
              disabled={disabled}
              onPress={() => onChoose(admin.id === chosen ? null : admin.id)}
            />
          ))}
        </SidewaysRow>
      )}
      <Text style={texts.fine}>
        {
          "Utilisé pour les transferts en lot et l'attribution des livres de l'organisation. Si non configuré, le système auto-détecte le premier super_admin (avec un warning dans les logs)."
        }
      </Text>
    </Section>
  );
}

interface ChipProps {
  admin: OrganizationAdmin;
  isChosen: boolean;
  disabled: boolean;
  onPress: () => void;
}

const OwnerChip = ({ admin, isChosen, disabled, onPress }: ChipProps) => (
  <Touch
    label={`Sélectionner ${admin.name} comme propriétaire par défaut`}
    isChosen={isChosen}
    disabled={disabled}
    onPress={onPress}
    style={[styles.owner, isChosen && styles.chosen]}
  >
    <Avatar
      uri={admin.avatar_url}
      name={admin.name}
      size={36}
      userUuid={admin.uuid}
      ring={isChosen ? 'admin' : 'none'}
    />
    <ShortText lines={2} style={[texts.medium, layout.shrink, isChosen && texts.bold]}>
      {admin.name}
    </ShortText>
    {isChosen && <Icon name="check-circle" size={16} />}
  </Touch>
);

interface HeadOfficeProps {
  latitude: number | null;
  longitude: number | null;
  disabled: boolean;
  isLocating: boolean;
  isPhoneLost: boolean;
  onLocate: () => void;
  onOpenMap: () => void;
  onClear: () => void;
}

function HeadOffice({
  latitude,
  longitude,
  disabled,
  isLocating,
  isPhoneLost,
  onLocate,
  onOpenMap,
  onClear,
}: HeadOfficeProps) {
  const { t } = useLanguage();
  const isPinned = latitude !== null && longitude !== null;
  return (
    <Section title={t('admin.organization.section_geoloc')}>
      <View style={layout.row}>
        <Icon name="map-pin" size={16} />
        <Text style={[texts.medium, layout.fill]}>
          {isPinned
            ? `${latitude.toFixed(5)}, ${longitude.toFixed(5)}`
            : t('admin.organization.no_coords')}
        </Text>
        {isPinned && (
          <IconTouchable
            name="x"
            size={18}
            color={Colors.textMuted}
            accessibilityLabel={t('admin.organization.clear_coords')}
            onPress={disabled ? undefined : onClear}
          />
        )}
      </View>
      <Text style={texts.small}>{t('admin.organization.geoloc_hint')}</Text>
      <View style={layout.row}>
        <Button
          look="outline"
          icon="navigation"
          label={t('admin.organization.btn_my_location')}
          loading={isLocating}
          disabled={disabled}
          onPress={onLocate}
          style={layout.fill}
        />
        <Button
          {...(latitude === null
            ? { look: 'outline', icon: 'map' }
            : { look: 'done', icon: 'check-circle' })}
          label={t('admin.organization.btn_on_map')}
          disabled={disabled}
          onPress={onOpenMap}
          style={layout.fill}
        />
      </View>
      {isPhoneLost && (
        <>
          <Notice
            tone="warning"
            icon="alert-triangle"
            text={t('admin.organization.geoloc_fail_banner')}
          />
          <Button
            look="tinted"
            icon="map"
            label={t('admin.organization.open_map')}
            onPress={onOpenMap}
          />
        </>
      )}
    </Section>
  );
}

const styles = themedStyles(() => ({
  owner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    maxWidth: 220,
    minHeight: 56,
    paddingHorizontal: 12,
    ...frame(),
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldCard },
}));
