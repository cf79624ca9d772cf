import { useState } from 'react';
import { Keyboard, Linking, Platform, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/buttons/Button';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import { SectionCard } from '../../../components/lists/SectionCard';
import { Page } from '../../../components/pages/Page';
import { IconLine } from '../../../components/texts/IconLine';
import { useToast } from '../../../feedback/useToast';
import { a11yHdr, MIN_TAP_SIZE } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { straightApostrophes } from '../../../utils/foldText';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { SUPPORT_EMAIL, SUPPORT_WHATSAPP } from '../../../utils/supportContacts';
import { FAQ_SECTIONS, type FaqSection } from './faq';

const COUNT = FAQ_SECTIONS.flatMap(({ items }) => items).length;

/** Accents must match: "e" does not find "é". */
function sectionsWith(text: string): FaqSection[] {
  const query = straightApostrophes(text).trim().toLowerCase();
  return FAQ_SECTIONS.map((each) => ({
    ...each,
    items: each.items.filter(({ q, a }) => `${q}\n${a}`.toLowerCase().includes(query)),
  })).filter(({ items }) => items.length > 0);
}

export function HelpCenterScreen() {
  const { bottom } = useSafeAreaInsets();
  const [search, setSearch] = useState('');
  const [opened, setOpened] = useState<readonly string[]>([]);
  const sections = sectionsWith(search);
  const toggle = (question: string) =>
    setOpened((known) =>
      known.includes(question) ? known.filter((each) => each !== question) : [...known, question],
    );
  return (
    <Page right={false}>
      <SearchField
        value={search}
        onChangeText={setSearch}
        placeholder="Rechercher une question..."
        accessibilityLabel="Rechercher une question dans la FAQ"
        style={styles.search}
      />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        // Browsers would dismiss the keyboard also when fewer questions make the page scroll.
        keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
        onTouchMove={Platform.OS === 'web' ? Keyboard.dismiss : undefined}
        contentContainerStyle={[styles.page, { paddingBottom: Spacing.lg + bottom }]}
      >
        <IconLine
          icon="help-circle"
          text={`${COUNT} questions dans ${FAQ_SECTIONS.length} sections`}
        />
        {sections.length === 0 && <NothingFound onReset={() => setSearch('')} />}
        {sections.map(({ section, icon, items }) => (
          <View key={section} style={layout.stack}>
            <View style={styles.heading}>
              <Icon name={icon} size={18} />
              <Text {...a11yHdr(2)} style={[texts.heading, layout.fill]}>
                {section}
              </Text>
            </View>
            {items.map(({ q, a }) => (
              <QuestionCard
                key={q}
                question={q}
                answer={a}
                isOpen={opened.includes(q)}
                onToggle={() => toggle(q)}
              />
            ))}
          </View>
        ))}
        <Support />
      </ScrollView>
    </Page>
  );
}

const NothingFound = ({ onReset }: { onReset: () => void }) => (
  <View style={styles.nothing}>
    <Icon name="search" size={40} color={Colors.textFaint} />
    <Text style={[texts.muted, texts.centred]}>
      Aucune question ne correspond à votre recherche.
    </Text>
    <OutlineButton
      label="Réinitialiser"
      accessibilityLabel="Réinitialiser la recherche"
      onPress={onReset}
    />
  </View>
);

interface QuestionProps {
  question: string;
  answer: string;
  isOpen: boolean;
  onToggle: () => void;
}

const QuestionCard = ({ question, answer, isOpen, onToggle }: QuestionProps) => (
  <View style={[styles.card, isOpen && styles.openCard]}>
    <Touch
      label={`${isOpen ? 'Replier' : 'Déplier'} la question : ${question}`}
      aria-expanded={isOpen}
      onPress={onToggle}
      style={styles.question}
    >
      <Text style={[texts.strong, layout.fill]}>{frenchSpacing(question)}</Text>
      <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={Colors.textMuted} />
    </Touch>
    {isOpen && <Text style={[texts.body, styles.answer]}>{frenchSpacing(answer)}</Text>}
  </View>
);

function Support() {
  const { showToast } = useToast();
  const write = () =>
    Linking.openURL(SUPPORT_WHATSAPP).catch(() =>
      showToast(`Impossible d'ouvrir WhatsApp. Écrivez à ${SUPPORT_EMAIL}.`, 'error'),
    );
  return (
    <>
      <SectionCard icon="life-buoy" title="Besoin d'aide supplémentaire ?">
        <Text style={texts.muted}>
          Contactez un administrateur via WhatsApp, avec le bouton ci-dessous.
        </Text>
      </SectionCard>
      <Text style={[texts.muted, texts.centred]}>Vous n&apos;avez pas trouvé votre réponse ?</Text>
      <Button icon="message-circle" label="Contacter le support sur WhatsApp" onPress={write} />
    </>
  );
}

const styles = themedStyles(() => ({
  search: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  page: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
  heading: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginTop: Spacing.xs },
  card: frame(),
  openCard: { borderColor: Colors.gold },
  question: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: MIN_TAP_SIZE + Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: 12,
  },
  answer: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.md },
  nothing: { alignItems: 'center', gap: Spacing.md, paddingVertical: Spacing.lg },
}));
