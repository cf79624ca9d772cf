import { useEffect, useState, type ReactNode, type Ref } from 'react';
import {
  Animated,
  Easing,
  Platform,
  Pressable,
  Text,
  View,
  useWindowDimensions,
  type ScrollView,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { a11yHdr, minHitSlop } from '../../platform/a11y';
import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, PHONE_WIDTH, Radius, Spacing, Typography } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { FieldScrollView } from '../pages/FieldScrollView';
import { Layer, useLeaveLayer, type LayerProps } from './Layer';

type FromLayer =
  'visible' | 'onClose' | 'onClosed' | 'closesWithPage' | 'keepsText' | 'isEdited' | 'label';

export interface SheetProps
  extends Pick<LayerProps, FromLayer>, Omit<PanelProps, 'isEdited' | 'slides' | 'onDismiss'> {
  dismissable?: boolean;
  /** For sheets that are filled in: a tap beside the sheet by mistake loses nothing. */
  staysOnOutsideTap?: boolean;
  dimColor?: string;
}

/** Keep it mounted in the page, and open and close it with `visible`. */
export function BottomSheet({
  visible,
  onClose,
  onClosed,
  closesWithPage,
  keepsText,
  isEdited,
  dismissable = true,
  staysOnOutsideTap = false,
  dimColor,
  label,
  locked = false,
  ...panel
}: SheetProps) {
  const reduceMotion = useReduceMotion();
  // A sheet that is open from the start does not slide in.
  const [comesLater, setComesLater] = useState(!visible);
  if (!visible && !comesLater) setComesLater(true);

  const isHeld = locked || !dismissable;
  const dismiss = () => {
    if (!isHeld) onClose?.();
  };
  const dim = [styles.dim, dimColor ? { backgroundColor: dimColor } : null];
  return (
    <Layer
      visible={visible}
      onClose={onClose}
      onClosed={onClosed}
      closesWithPage={closesWithPage}
      keepsText={keepsText}
      isEdited={isEdited}
      locked={isHeld}
      label={label ?? panel.title}
    >
      <Panel
        {...panel}
        isEdited={isEdited}
        locked={locked}
        slides={comesLater && !reduceMotion}
        onDismiss={dismiss}
      />
      {/* After the sheet in the code, so that the keyboard and screen readers reach it last. */}
      {staysOnOutsideTap ? <View style={dim} /> : <Outside label={panel.closeLabel} style={dim} />}
    </Layer>
  );
}

interface OutsideProps {
  label?: string;
  style: StyleProp<ViewStyle>;
}

const Outside = ({ label = 'Fermer la fenêtre', style }: OutsideProps) => (
  <Pressable
    accessibilityRole="alert"
    accessibilityLabel={label}
    tabIndex={-1}
    onPress={useLeaveLayer()}
    style={style}
  />
);

interface PanelProps {
  title?: string;
  children?: ReactNode;
  /** The body scrolls by itself: the sheet adds neither scrolling nor padding. */
  holdsList?: boolean;
  bodyStyle?: StyleProp<ViewStyle>;
  /** Free space between the body and the phone's home bar. */
  spaceBelow?: number;
  scroller?: Ref<ScrollView>;
  footer?: ReactNode;
  snapHeight?: 'auto' | `${number}%` | number;
  width?: `${number}%`;
  /** Makes the sheet as tall as its body, up to this share of the window. */
  maxHeight?: `${number}%`;
  locked?: boolean;
  showCloseBtn?: boolean;
  closeLabel?: string;
  /** Room for the status bar in a sheet as tall as the window. */
  topInset?: number;
  isEdited?: boolean;
  slides: boolean;
  onDismiss: () => void;
}

/** For phones that do not report the height of their home bar. */
const USUAL_HOME_BAR = 34;

function pointsOf(snapHeight: NonNullable<PanelProps['snapHeight']>, windowHeight: number) {
  if (typeof snapHeight === 'number') return snapHeight;
  return (windowHeight * (snapHeight === 'auto' ? 85 : parseFloat(snapHeight))) / 100;
}

function Panel({
  title,
  children,
  holdsList = false,
  bodyStyle,
  spaceBelow,
  scroller,
  footer,
  snapHeight = 'auto',
  width = '100%',
  maxHeight,
  locked = false,
  showCloseBtn = true,
  closeLabel = 'Fermer la fenêtre',
  topInset = 0,
  isEdited,
  slides,
  onDismiss,
}: PanelProps) {
  const { height: windowHeight } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const leave = useLeaveLayer();
  const [offset] = useState(() => new Animated.Value(slides ? windowHeight : 0));

  useEffect(() => {
    if (!slides) {
      offset.setValue(0);
      return;
    }
    const slide = Animated.timing(offset, {
      toValue: 0,
      duration: 300,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== 'web',
    });
    slide.start();
    return () => slide.stop();
  }, [offset, slides]);

  return (
    <View style={[styles.room, { paddingTop: topInset > 0 ? 0 : insets.top }]}>
      <Animated.View
        onAccessibilityEscape={leave}
        style={[
          styles.sheet,
          { width },
          maxHeight
            ? { maxHeight: pointsOf(maxHeight, windowHeight) }
            : { height: pointsOf(snapHeight, windowHeight) },
          { transform: [{ translateY: offset }] },
          topInset > 0 && { paddingTop: Spacing.sm + topInset },
        ]}
      >
        {title || showCloseBtn ? (
          <View style={styles.header}>
            {/* Browsers focus a window's first focusable element: with `tabIndex`, the title, not a choice. */}
            <View tabIndex={-1} style={layout.fill}>
              {title ? (
                <Text {...a11yHdr()} style={styles.title}>
                  {frenchSpacing(title)}
                </Text>
              ) : null}
            </View>
            {showCloseBtn && (
              <Touch
                label={closeLabel}
                hitSlop={minHitSlop}
                disabled={locked}
                onPress={isEdited ? leave : onDismiss}
                style={[layout.tap, styles.close, locked && styles.closeLocked]}
              >
                <Icon name="x" size={20} color={Colors.textMuted} />
              </Touch>
            )}
          </View>
        ) : null}
        <View style={styles.handle} />
        <View style={maxHeight ? layout.shrink : layout.fill}>
          {holdsList ? (
            children
          ) : (
            <FieldScrollView
              ref={scroller}
              contentContainerStyle={[
                styles.content,
                !footer && { paddingBottom: Spacing.lg + insets.bottom },
                spaceBelow !== undefined && {
                  paddingBottom: spaceBelow + (insets.bottom || USUAL_HOME_BAR),
                },
                bodyStyle,
              ]}
            >
              {children}
            </FieldScrollView>
          )}
        </View>
        {footer ? (
          <View style={[styles.footer, { paddingBottom: Spacing.md + insets.bottom }]}>
            {footer}
          </View>
        ) : null}
      </Animated.View>
    </View>
  );
}

const styles = themedStyles(() => ({
  dim: { position: 'absolute', inset: 0, zIndex: -1, backgroundColor: Colors.bgOverlay },
  room: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    alignSelf: 'center',
    flexShrink: 1,
    maxWidth: PHONE_WIDTH,
    paddingTop: Spacing.sm,
    borderTopWidth: 1,
    borderTopColor: Colors.gold,
    borderTopLeftRadius: Radius.xl,
    borderTopRightRadius: Radius.xl,
    backgroundColor: Colors.bgCard,
    boxShadow: '0 -6px 20px rgba(0,0,0,0.18)',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 44,
    paddingHorizontal: Spacing.md,
  },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 18 },
  close: { borderRadius: Radius.full, backgroundColor: Colors.bgCardDeep },
  closeLocked: { opacity: 0.4 },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginVertical: Spacing.sm,
    borderRadius: 2,
    backgroundColor: Colors.goldBorder,
  },
  content: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
  footer: {
    gap: Spacing.sm,
    paddingTop: Spacing.md,
    paddingHorizontal: Spacing.md,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
}));
