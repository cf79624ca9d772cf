import { useRef, useState } from 'react';
import { Platform, ScrollView, Text, View } from 'react-native';

import { mediaAddress } from '../../../api/client/mediaAddress';
import { events, type Event, type EventPhoto } from '../../../api/events';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import { a11yHidden, a11yImg } from '../../../platform/a11y';
import { Picture } from '../../../platform/views/Picture';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { isFree } from '../../../utils/eventRules';

interface Props {
  event: Event;
  canRemove: boolean;
}

export function EventGallery({ event, canRemove }: Props) {
  const { photos = [], uuid } = event;
  const pager = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const [inView, setInView] = useState(0);
  const { send } = useSend();
  const place = Math.min(inView, photos.length - 1);

  if (photos.length === 0) {
    return (
      <View style={styles.none}>
        <Icon name="calendar" size={64} color={Colors.gold} />
      </View>
    );
  }
  const askToRemove = (photo: EventPhoto) =>
    ask('Supprimer cette photo ?', '', {
      yes: 'Supprimer',
      onYes: () =>
        send(() => events.removePhoto(uuid, photo.uuid), {
          key: photo.uuid,
          done: 'Photo supprimée',
        }),
      isDestructive: true,
      by: 'phone',
    });
  const turnTo = (page: number) => pager.current?.scrollTo({ x: page * width, animated: true });

  return (
    <View onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}>
      {width === 0 ? (
        <View style={styles.frame}>
          <SkeletonBlock height={240} borderRadius={0} />
          <View style={styles.waiting}>
            <Icon name="image" size={40} color={Colors.textMuted} />
          </View>
        </View>
      ) : (
        <ScrollView
          ref={pager}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) =>
            setInView(Math.max(0, Math.round(nativeEvent.contentOffset.x / width)))
          }
        >
          {photos.map((photo) => (
            <Photo
              key={photo.uuid}
              photo={photo}
              width={width}
              event={event}
              onRemove={canRemove ? () => askToRemove(photo) : undefined}
            />
          ))}
        </ScrollView>
      )}
      {photos.length > 1 && (
        <>
          <Text {...a11yHidden} maxFontSizeMultiplier={1.4} style={styles.count}>
            {`${place + 1} / ${photos.length}`}
          </Text>
          {/* A mouse cannot swipe. */}
          {Platform.OS === 'web' && place > 0 && (
            <IconTouchable
              name="chevron-left"
              color="#FFFFFF"
              accessibilityLabel="Photo précédente"
              onPress={() => turnTo(place - 1)}
              style={[styles.turn, { left: 8 }]}
            />
          )}
          {Platform.OS === 'web' && place < photos.length - 1 && (
            <IconTouchable
              name="chevron-right"
              color="#FFFFFF"
              accessibilityLabel="Photo suivante"
              onPress={() => turnTo(place + 1)}
              style={[styles.turn, { right: 8 }]}
            />
          )}
          <View {...a11yHidden} style={styles.dots}>
            {photos.map((photo, index) => (
              <View key={photo.uuid} style={[styles.dot, index === place && styles.current]} />
            ))}
          </View>
        </>
      )}
    </View>
  );
}

interface PhotoProps {
  photo: EventPhoto;
  width: number;
  event: Event;
  onRemove?: () => void;
}

function Photo({ photo, width, event, onRemove }: PhotoProps) {
  const price = isFree(event) ? 'GRATUIT' : event.price;
  return (
    <View style={[styles.frame, { width }]}>
      <View {...a11yImg(photo.caption || `Photo de « ${event.title} »`)} style={layout.cover}>
        <Picture source={mediaAddress(photo.url) ?? ''} />
      </View>
      {price ? (
        <Text maxFontSizeMultiplier={1.4} style={[styles.ribbon, !isFree(event) && styles.priced]}>
          {price}
        </Text>
      ) : null}
      {onRemove && (
        <IconTouchable
          name="trash-2"
          size={18}
          color="#FFFFFF"
          accessibilityLabel="Supprimer cette photo"
          onPress={onRemove}
          style={styles.remove}
        />
      )}
      {photo.caption ? <Text style={[texts.small, styles.caption]}>{photo.caption}</Text> : null}
    </View>
  );
}

const VEIL = 'rgba(0,0,0,0.55)';

const styles = themedStyles(() => ({
  none: {
    height: 180,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.goldBg,
  },
  frame: { height: 240, backgroundColor: Colors.bgCardDeep },
  waiting: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ribbon: {
    position: 'absolute',
    top: 12,
    right: 0,
    maxWidth: '55%',
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderTopLeftRadius: Radius.sm,
    borderBottomLeftRadius: Radius.sm,
    backgroundColor: Colors.success,
    color: '#FFFFFF',
    fontFamily: Typography.sansBold,
    fontSize: 12,
  },
  priced: { backgroundColor: '#7A4A2B' },
  remove: {
    position: 'absolute',
    top: 52,
    right: 8,
    borderRadius: Radius.full,
    backgroundColor: VEIL,
  },
  caption: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    backgroundColor: VEIL,
    color: '#FFFFFF',
  },
  // Clear of the page's back button.
  count: {
    position: 'absolute',
    top: 20,
    left: 68,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: Radius.full,
    backgroundColor: VEIL,
    color: '#FFFFFF',
    fontFamily: Typography.sansMedium,
    fontSize: 12,
  },
  turn: { position: 'absolute', top: 108, borderRadius: Radius.full, backgroundColor: VEIL },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6, paddingTop: 12 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: Colors.borderFaint },
  current: { width: 18, backgroundColor: Colors.gold },
}));
