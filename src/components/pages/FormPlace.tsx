import { createContext, useContext, useImperativeHandle, useRef, type ReactNode, type Ref } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

/** How a form's page brings one of its parts into view. */
export const ScrollToPlace = createContext<(place: View) => void>(() => {});

interface Props {
  ref?: Ref<{ focus: () => void }>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A part of a form that has no text field: where it is to be corrected, it comes into view like one. */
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
