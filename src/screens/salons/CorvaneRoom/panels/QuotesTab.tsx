import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { salonPanels, type SalonQuote } from '../../../../api/salonPanels';
import { Button } from '../../../../components/buttons/Button';
import { Icon } from '../../../../components/icons/Icon';
import { Input } from '../../../../components/inputs/Input';
import { Card } from '../../../../components/lists/Card';
import { StatusBadge } from '../../../../components/notices/StatusBadge';
import { useRecord } from '../../../../hooks/useRecord';
import { useAuth } from '../../../../session/AuthProvider';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing } from '../../../../theme/tokens';
import { formatDay } from '../../../../utils/dates';
import type { SalonPanelProps } from '../../shared/useSalon';
import { PanelHeader } from './PanelHeader';
import { PanelList } from './PanelList';
import { usePanelSend } from './usePanelSend';
import { useWritingSheet } from './useWritingSheet';
import { WritingSheet } from './WritingSheet';

const NOTHING = { text: '', page: '' };

export function QuotesTab({ salon: { uuid }, isMod }: SalonPanelProps) {
  const { user } = useAuth();
  const { send, isBusy } = usePanelSend(uuid);
  const quotes = useRecord(['salon quotes', uuid], () => salonPanels.quotes(uuid), {
    shows: [`salons ${uuid}`],
  });
  const sheet = useWritingSheet(`quote ${uuid}`, NOTHING);
  const { text, page } = sheet.values;

  const add = async () => {
    const pageNumber = page.trim();
    const quote = { quoteText: text.trim(), ...(pageNumber && { pageNumber }) };
    const answer = await send(() => salonPanels.addQuote(uuid, quote), {
      done: 'Citation ajoutée.',
    });
    if (answer) await quotes.refresh();
    return answer;
  };
  const remove = async (quote: string) => {
    const isGone = await send(() => salonPanels.removeQuote(uuid, quote), {
      key: quote,
      done: 'Citation supprimée.',
    });
    if (isGone) quotes.change((all) => all.filter((each) => each.uuid !== quote));
  };
  return (
    <>
      <PanelList
        list={quotes}
        header={
          <PanelHeader
            title="Citations du salon"
            add={{
              label: 'Ajouter',
              accessibilityLabel: 'Ajouter une citation',
              disabled: sheet.isSending,
              onPress: sheet.open,
            }}
          />
        }
        renderRow={(quote) => (
          <QuoteCard
            quote={quote}
            isRemoving={isBusy(quote.uuid)}
            onRemove={
              isMod || (quote.user_uuid && quote.user_uuid === user?.uuid)
                ? () => remove(quote.uuid)
                : undefined
            }
          />
        )}
        empty={{
          icon: 'bookmark',
          title: "Aucune citation pour l'instant",
          subtitle: 'Partagez vos passages préférés du livre en cours !',
        }}
      />
      <WritingSheet
        title="Nouvelle citation"
        sheet={sheet}
        isComplete={text.trim() !== ''}
        action={{
          label: 'Enregistrer',
          accessibilityLabel: 'Enregistrer la citation',
          onPress: () => sheet.save(add),
        }}
      >
        <Input
          autoFocus
          multiline
          required
          label="Citation"
          placeholder="Saisissez la citation ici…"
          maxLength={1000}
          value={text}
          onChangeText={(typed) => sheet.change({ text: typed })}
        />
        <Input
          label="Page (optionnel)"
          placeholder="ex. 42"
          keyboardType="number-pad"
          maxLength={5}
          value={page}
          onChangeText={(typed) => sheet.change({ page: typed })}
        />
      </WritingSheet>
    </>
  );
}

interface QuoteProps {
  quote: SalonQuote;
  isRemoving: boolean;
  onRemove?: () => unknown;
}

function QuoteCard({ quote, isRemoving, onRemove }: QuoteProps) {
  const { quote_text: text, user_name: name, page_number: page, created_at: at } = quote;
  return (
    <Card style={styles.card}>
      <Text numberOfLines={6} style={styles.quote}>
        {`«\u00a0${text}\u00a0»`}
      </Text>
      <View style={styles.facts}>
        <Icon name="user" size={12} color={Colors.textMuted} />
        <Text style={texts.fine}>{name || 'Anonyme'}</Text>
        {page && page !== '0' ? (
          <>
            <Text style={texts.fine}>·</Text>
            <Icon name="book" size={12} color={Colors.textMuted} />
            <Text style={texts.fine}>{`p. ${page}`}</Text>
          </>
        ) : null}
        <Text style={texts.fine}>·</Text>
        <Text style={texts.fine}>{formatDay(at)}</Text>
      </View>
      <View style={styles.buttons}>
        <QuotedBook quote={quote} />
        {onRemove && (
          <Button
            look="dangerOutline"
            size="card"
            icon="trash-2"
            label="Supprimer"
            accessibilityLabel="Supprimer cette citation"
            loading={isRemoving}
            onPress={onRemove}
            style={styles.remove}
          />
        )}
      </View>
    </Card>
  );
}

function QuotedBook({ quote }: { quote: SalonQuote }) {
  const navigation = useNavigation();
  const { book_title: title, book_id: id, book_uuid: uuid } = quote;
  const key = id || uuid;
  if (!title) return null;
  if (!key) return <StatusBadge size="md" variant="gold" icon="book-open" label={title} />;
  return (
    <Button
      look="tinted"
      size="card"
      icon="book-open"
      endIcon="chevron-right"
      isOneLine
      label={title}
      accessibilityLabel={`Voir ${title} dans le catalogue`}
      onPress={() => navigation.navigate('BookDetail', { bookUuid: String(key) })}
      style={layout.shrink}
    />
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, marginBottom: 12 },
  quote: {
    ...texts.body,
    ...texts.quote,
    fontSize: 16,
    lineHeight: 24,
  },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  remove: { marginLeft: 'auto' },
}));
