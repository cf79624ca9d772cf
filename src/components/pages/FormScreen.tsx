import { KeyboardAvoidingView, ScrollView, type StyleProp, type ViewStyle } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Page, type PageProps } from './Page';

interface Props extends PageProps {
  contentContainerStyle?: StyleProp<ViewStyle>;
  keyboardVerticalOffset?: number;
}

/** A page to fill in: it scrolls, and makes room for the keyboard. */
export function FormScreen({
  children,
  contentContainerStyle,
  keyboardVerticalOffset = 0,
  ...page
}: Props) {
  return (
    <Page edges={['top', 'bottom']} {...page}>
      {/* Android too: an app that draws under the system's bars is not resized for the keyboard. */}
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={keyboardVerticalOffset}
        style={styles.room}
      >
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.content, contentContainerStyle]}
        >
          {children}
        </ScrollView>
      </KeyboardAvoidingView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  room: { flex: 1 },
  content: { flexGrow: 1 },
}));
