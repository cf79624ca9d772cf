import { useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import { Keyboard, ScrollView, type ScrollViewProps } from 'react-native';

import { keepFieldInSight } from './fieldInSight';

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
}

/** Scrolls to the field that is typed in when the opening keyboard would cover it. */
export function FieldScrollView({ ref, ...props }: Props) {
  const own = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => own.current!);
  // While an iPhone's keyboard comes up, the page cannot scroll to its end yet.
  useEffect(() => {
    const listening = Keyboard.addListener('keyboardDidShow', () => keepFieldInSight(own.current));
    return () => listening.remove();
  }, []);
  return (
    <ScrollView
      ref={own}
      onLayout={() => keepFieldInSight(own.current)}
      keyboardShouldPersistTaps="handled"
      {...props}
    />
  );
}
