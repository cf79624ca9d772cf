import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';

interface Props {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  keyboardVerticalOffset?: number;
}

export function FormScreen({
  children,
  style,
  contentContainerStyle,
  keyboardVerticalOffset = 0,
}: Props) {
  return (
    <SafeAreaView style={[styles.frame, style]}>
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
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  frame: { flex: 1, backgroundColor: Colors.bg },
  room: { flex: 1 },
  content: { flexGrow: 1 },
}));
