import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** Browsers do not fit a text to its line, or to its `numberOfLines`, themselves. */
export function OneLineText(props: TextProps) {
  const text = useRef<Text>(null);
  const { numberOfLines = 1, minimumFontScale = 0.7 } = props;
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};

  const fit = () => {
    const element = text.current as unknown as HTMLElement | null;
    if (!element) return;
    // A word too long for its line makes the text smaller: it is not broken.
    element.style.overflowWrap = 'normal';
    let size = fontSize;
    do element.style.fontSize = `${size}px`;
    while (isCut(element, numberOfLines) && (size -= 0.5) >= fontSize * minimumFontScale);
  };
  useLayoutEffect(fit);
  // A face that arrives later may be wider than the one that stood in for it.
  useEffect(() => {
    document.fonts.addEventListener('loadingdone', fit);
    return () => document.fonts.removeEventListener('loadingdone', fit);
  });

  return <Text ref={text} numberOfLines={1} onLayout={fit} {...props} />;
}

/** To the fraction of a pixel: less than one is enough for a browser to cut. */
function isCut(element: HTMLElement, lines: number): boolean {
  const words = document.createRange();
  words.selectNodeContents(element);
  const needed = words.getBoundingClientRect();
  const room = element.getBoundingClientRect();
  const { paddingLeft, paddingRight } = getComputedStyle(element);
  const width = room.width - parseFloat(paddingLeft) - parseFloat(paddingRight);
  return needed.width > width + 0.01 || (lines > 1 && needed.height > room.height + 1);
}
