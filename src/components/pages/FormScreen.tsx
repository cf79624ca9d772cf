import { useRef } from 'react';
import { KeyboardAvoidingView, ScrollView, View, type StyleProp, type ViewStyle } from 'react-native';

import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { ScrollToPlace } from './FormPlace';
import { Page, type PageProps } from './Page';

/** Above the field to correct, where a toast says what is wrong. */
const ROOM_FOR_TOAST = 72;

interface Props extends PageProps {
  contentContainerStyle?: StyleProp<ViewStyle>;
  keyboardVerticalOffset?: number;
}

export function FormScreen({
  children,
  contentContainerStyle,
  keyboardVerticalOffset = 0,
  ...page
}: Props) {
  const scroller = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const scrollToPlace = (place: View) => {
    if (!content.current) return;
    place.measureLayout(content.current, (_, y) =>
      scroller.current?.scrollTo({ y: Math.max(0, y - ROOM_FOR_TOAST) }),
    );
  };
  return (
    <Page edges={['top', 'bottom']} {...page}>
      {/* Android too: an app that draws under the system's bars is not resized for the keyboard. */}
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={keyboardVerticalOffset}
        style={layout.fill}
      >
        <ScrollView
          ref={scroller}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          <View ref={content} style={[styles.content, contentContainerStyle]}>
            <ScrollToPlace value={scrollToPlace}>{children}</ScrollToPlace>
          </View>
        </ScrollView>
      </KeyboardAvoidingView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { flexGrow: 1 },
}));
