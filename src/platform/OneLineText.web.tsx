import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

const SMALLEST_SCALE = 0.7;

/** Browsers do not fit a text to its line themselves. */
export function OneLineText(props: TextProps) {
  const text = useRef<Text>(null);
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  const fit = () => {
    const element = text.current as unknown as HTMLElement | null;
    if (!element) return;
    let size = fontSize;
    do element.style.fontSize = `${size}px`;
    while (isCut(element) && (size -= 0.5) >= fontSize * SMALLEST_SCALE);
  };
  useLayoutEffect(fit);

  return <Text ref={text} numberOfLines={1} onLayout={fit} {...props} />;
}

/** To the fraction of a pixel: less than one is enough for a browser to cut. */
function isCut(element: HTMLElement): boolean {
  const words = document.createRange();
  words.selectNodeContents(element);
  return words.getBoundingClientRect().width > element.getBoundingClientRect().width + 0.01;
}
