import { useRef } from 'react';
import { View, type ScrollView, type StyleProp, type ViewStyle } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { scrollToPlace } from './fieldInSight';
import { FieldScrollView } from './FieldScrollView';
import { ScrollToPlace } from './FormPlace';
import { Page, type PageProps } from './Page';

interface Props extends PageProps {
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** A page that is filled in: it scrolls to the field that is typed in, or must be corrected. */
export function FormScreen({ children, contentContainerStyle, ...page }: Props) {
  const scroller = useRef<ScrollView>(null);
  return (
    <Page edges={['top', 'bottom']} {...page}>
      <FieldScrollView ref={scroller} contentContainerStyle={styles.content}>
        <View style={[styles.content, contentContainerStyle]}>
          <ScrollToPlace value={(place) => scrollToPlace(scroller.current, place)}>
            {children}
          </ScrollToPlace>
        </View>
      </FieldScrollView>
    </Page>
  );
}

const styles = themedStyles(() => ({
  content: { flexGrow: 1 },
}));
