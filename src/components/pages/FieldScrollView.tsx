import { useImperativeHandle, useRef, type Ref } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

import { keepFieldInSight } from './fieldInSight';

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
}

/** Scrolls to the field that is typed in when the opening keyboard would cover it. */
export function FieldScrollView({ ref, ...props }: Props) {
  const own = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => own.current!);
  return (
    <ScrollView
      ref={own}
      onLayout={() => keepFieldInSight(own.current)}
      keyboardShouldPersistTaps="handled"
      {...props}
    />
  );
}
