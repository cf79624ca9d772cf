import {
  createContext,
  useContext,
  useImperativeHandle,
  useRef,
  type ReactNode,
  type Ref,
} from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

export const ScrollToPlace = createContext<(place: View) => void>(() => {});

interface Props {
  ref?: Ref<{ focus: () => void }>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** For a part of a form without a text field: `focus()` scrolls to it when it must be corrected. */
export function FormPlace({ ref, style, children }: Props) {
  const scrollTo = useContext(ScrollToPlace);
  const place = useRef<View>(null);
  useImperativeHandle(ref, () => ({
    focus: () => {
      if (place.current) scrollTo(place.current);
    },
  }));
  return (
    <View ref={place} style={style}>
      {children}
    </View>
  );
}
