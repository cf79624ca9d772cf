import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import type { DepotBook } from '../../../api/transfers';
import { CoverImage } from '../../../components/book/CoverImage';
import { Button } from '../../../components/buttons/Button';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Input } from '../../../components/inputs/Input';
import { PaginatedFlatList } from '../../../components/lists/PaginatedFlatList';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Notice } from '../../../components/notices/Notice';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';
import { conditionText } from '../../../utils/conditionText';
import { copyKey, type NewTransfer } from './useNewTransfer';

interface Props {
  visible: boolean;
  onClose: () => void;
  title: string;
  form: NewTransfer;
  booksTitle: string;
  isBatch?: boolean;
  notePlaceholder: string;
  sendLabel: string;
  sendAccessibilityLabel: string;
  /** Why the transfer cannot be sent yet, or false. */
  missing: string | false;
  onSend: () => Promise<void>;
  children?: ReactNode;
}

export function NewTransferSheet({
  visible,
  onClose,
  title,
  form,
  booksTitle,
  isBatch = false,
  notePlaceholder,
  sendLabel,
  sendAccessibilityLabel,
  missing,
  onSend,
  children,
}: Props) {
  const { books, chosen, isSending } = form;
  const chosenKeys = chosen.map(copyKey);
  const choose = (key: string) => {
    const others = isBatch ? chosenKeys.filter((other) => other !== key) : [];
    form.change({ copies: isBatch && chosenKeys.includes(key) ? others : [...others, key] });
  };
  return (
    <BottomSheet
      holdsList
      staysOnOutsideTap
      keepsText
      visible={visible}
      title={title}
      snapHeight="90%"
      locked={isSending}
      showCloseBtn={false}
      onClose={onClose}
      footer={
        <>
          {missing && <Text style={[texts.small, texts.centred]}>{missing}</Text>}
          <ConfirmButtons
            icon="send"
            label={sendLabel}
            confirmFlex={2}
            accessibilityLabel={sendAccessibilityLabel}
            accessibilityHint={missing || undefined}
            disabled={!!missing}
            loading={isSending}
            busyLabel="Envoi…"
            onPress={onSend}
            onCancel={onClose}
            cannotCancel={isSending}
          />
        </>
      }
    >
      <PaginatedFlatList
        data={books.rows}
        keyExtractor={copyKey}
        renderItem={({ item }) => (
          <BookChoice
            book={item}
            isBatch={isBatch}
            isChosen={chosenKeys.includes(copyKey(item))}
            disabled={isSending}
            onPress={() => choose(copyKey(item))}
          />
        )}
        loading={books.isLoading}
        error={books.failure}
        onRefresh={books.retry}
        onRetry={books.retry}
        skeletonCount={3}
        ListHeaderComponent={<SectionTitle look="capitals">{booksTitle}</SectionTitle>}
        ListEmptyComponent={<Text style={texts.muted}>Aucun livre disponible.</Text>}
        ListFooterComponent={
          <View style={styles.rest}>
            <Destinations form={form} />
            {children}
            <Input
              label="Note (optionnel)"
              placeholder={notePlaceholder}
              multiline
              editable={!isSending}
              value={form.note}
              onChangeText={(note) => form.change({ note })}
              inputStyle={styles.note}
              style={layout.field}
            />
          </View>
        }
        contentContainerStyle={styles.body}
      />
    </BottomSheet>
  );
}

interface BookChoiceProps {
  book: DepotBook;
  isBatch: boolean;
  isChosen: boolean;
  disabled: boolean;
  onPress: () => void;
}

function BookChoice({ book, isBatch, isChosen, disabled, onPress }: BookChoiceProps) {
  const { title, author, condition_state: condition } = book;
  const isKnownCopy = isBatch && book.copy_uuid && condition;
  return (
    <ChoiceRow
      title={title}
      detail={isKnownCopy ? `${author} · ${conditionText(condition)}` : author}
      picture={<CoverImage cover={book} style={styles.cover} />}
      role={isBatch ? 'checkbox' : 'radio'}
      mark={isBatch ? 'ring' : 'check'}
      isChosen={isChosen}
      disabled={disabled}
      onPress={onPress}
      accessibilityLabel={`${isBatch && isChosen ? 'Désélectionner' : 'Sélectionner'} le livre ${title}`}
    />
  );
}

function Destinations({ form }: { form: NewTransfer }) {
  const { rows, isLoading, failure, retry } = form.destinations;
  return (
    <View style={layout.stack}>
      <SectionTitle look="capitals">Dépôt destinataire</SectionTitle>
      {isLoading && <SkeletonBlock height={60} borderRadius={Radius.md} />}
      {failure && rows.length === 0 ? (
        <>
          <Notice tone="danger" icon="alert-triangle" text={failure} />
          <Button size="card" look="outline" label="Réessayer" onPress={retry} />
        </>
      ) : null}
      {!isLoading && !failure && rows.length === 0 && (
        <Notice tone="danger" icon="alert-triangle" text="Aucun dépôt-relais actif disponible." />
      )}
      {rows.map((depot) => (
        <ChoiceRow
          key={depot.id}
          icon="map-pin"
          title={depot.name}
          detail={depot.address}
          isChosen={depot.id === form.to?.id}
          disabled={form.isSending}
          onPress={() => form.change({ toId: depot.id })}
          accessibilityLabel={`Sélectionner le dépôt ${depot.name}`}
        />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.sm, padding: Spacing.md, paddingTop: Spacing.xs },
  cover: { width: 40, height: 60, borderRadius: Radius.sm },
  rest: { gap: Spacing.lg, marginTop: Spacing.md },
  note: { minHeight: 72 },
}));
