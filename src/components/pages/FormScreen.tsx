import { useRef } from 'react';
import {
  KeyboardAvoidingView,
  View,
  type ScrollView,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { scrollToPlace } from './fieldInSight';
import { FieldScrollView } from './FieldScrollView';
import { ScrollToPlace } from './FormPlace';
import { Page, type PageProps } from './Page';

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
  return (
    <Page edges={['top', 'bottom']} {...page}>
      {/* Android too: an app that draws under the system's bars is not resized for the keyboard. */}
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={keyboardVerticalOffset}
        style={layout.fill}
      >
        <FieldScrollView ref={scroller} contentContainerStyle={styles.content}>
          <View style={[styles.content, contentContainerStyle]}>
            <ScrollToPlace value={(place) => scrollToPlace(scroller.current, place)}>
              {children}
            </ScrollToPlace>
          </View>
        </FieldScrollView>
      </KeyboardAvoidingView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { flexGrow: 1 },
}));
