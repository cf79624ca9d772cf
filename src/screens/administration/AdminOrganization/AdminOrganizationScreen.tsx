import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Platform, ScrollView, Text, View } from 'react-native';

import type { OrganizationAdmin } from '../../../api/organization';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { Avatar } from '../../../components/members/Avatar';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Notice } from '../../../components/notices/Notice';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { ScrollPage } from '../../../components/pages/ScrollPage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { settings } from '../../../settings';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { backToDashboard } from '../../../utils/backToDashboard';
import { useOrganization } from './useOrganization';

type Editor = ReturnType<typeof useOrganization>;

export function AdminOrganizationScreen() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const editor = useOrganization();
  return (
    <Page
      title={t('admin.organization.title')}
      right={false}
      onBack={() => backToDashboard(navigation)}
    >
      {editor.isLoading && <PageNotice isWaiting />}
      {!editor.isKnown && editor.failure && (
        <EmptyState
          icon="cloud-off"
          title={t('admin.common.networkError')}
          subtitle={editor.failure}
          action={editor.retry}
          actionLabel="Réessayer"
        />
      )}
      {editor.isKnown && (
        <ScrollPage embedded records={[editor]} contentContainerStyle={{ paddingTop: Spacing.md }}>
          <InfoBanner message={t('admin.organization.info_banner')} />
          <Identity editor={editor} />
          <Owner editor={editor} />
          <Place editor={editor} />
          <Button
            icon="check"
            label={t('admin.common.save')}
            loading={editor.isSaving}
            onPress={editor.save}
          />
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

function Identity({ editor: { values, change, isSaving } }: { editor: Editor }) {
  const { t } = useLanguage();
  const field = (name: 'name' | 'description' | 'email' | 'phone' | 'whatsapp' | 'address') => ({
    label: t(`admin.organization.field_${name}`),
    value: values[name],
    editable: !isSaving,
    onChangeText: (text: string) => change({ [name]: text }),
  });
  return (
    <>
      <Section title={t('admin.organization.section_identity')}>
        <Input {...field('name')} required placeholder="Tezi Varandel" />
        <Input
          {...field('description')}
          multiline
          numberOfLines={3}
          placeholder={t('admin.organization.field_description_placeholder')}
        />
      </Section>
      <Section title={t('admin.organization.section_contact')}>
        <Input
          {...field('email')}
          keyboardType="email-address"
          autoCapitalize="none"
          placeholder={settings.contactEmail}
        />
        <Input {...field('phone')} keyboardType="phone-pad" placeholder={settings.phoneExample} />
        <Input
          {...field('whatsapp')}
          keyboardType="phone-pad"
          placeholder={settings.phoneExampleIntl}
        />
        <Input
          {...field('address')}
          multiline
          // A looked-up address takes three lines. Phones let the field grow, browsers do not.
          numberOfLines={Platform.OS === 'web' ? 3 : 2}
          placeholder={t('admin.organization.field_address_placeholder')}
        />
      </Section>
    </>
  );
}

function Owner({ editor: { admins, values, change, isSaving } }: { editor: Editor }) {
  const { default_owner_id: chosen } = values;
  return (
    <Section title="Propriétaire par défaut">
      <Text style={texts.medium}>{"Propriétaire des livres de l'organisation"}</Text>
      {admins?.length === 0 ? (
        <Text style={texts.small}>
          Aucun super_admin actif trouvé. Créez un utilisateur super_admin pour pouvoir figer le
          propriétaire par défaut.
        </Text>
      ) : (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={layout.stack}
        >
          {admins?.map((admin) => (
            <OwnerChip
              key={admin.id}
              admin={admin}
              isChosen={admin.id === chosen}
              disabled={isSaving}
              onPress={() => change({ default_owner_id: admin.id === chosen ? null : admin.id })}
            />
          ))}
        </ScrollView>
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
    <Text numberOfLines={2} style={[texts.medium, layout.shrink, isChosen && texts.bold]}>
      {admin.name}
    </Text>
    {isChosen && <Icon name="check-circle" size={16} />}
  </Touch>
);

function Place({ editor }: { editor: Editor }) {
  const { t } = useLanguage();
  const { latitude, longitude } = editor.values;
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
            onPress={editor.isSaving ? undefined : editor.clearPosition}
          />
        )}
      </View>
      <Text style={texts.small}>{t('admin.organization.geoloc_hint')}</Text>
      <View style={layout.row}>
        <Button
          look="outline"
          icon="navigation"
          label={t('admin.organization.btn_my_location')}
          loading={editor.isLocating}
          disabled={editor.isSaving}
          onPress={editor.findPhone}
          style={layout.fill}
        />
        <Button
          {...(latitude === null
            ? { look: 'outline', icon: 'map' }
            : { look: 'done', icon: 'check-circle' })}
          label={t('admin.organization.btn_on_map')}
          disabled={editor.isSaving}
          onPress={editor.openMap}
          style={layout.fill}
        />
      </View>
      {editor.isLost && (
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
            onPress={editor.openMap}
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
