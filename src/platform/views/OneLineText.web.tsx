import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** Browsers have no `adjustsFontSizeToFit`. */
export function OneLineText(props: TextProps) {
  const text = useRef<Text>(null);
  const { numberOfLines: lines = 1, minimumFontScale = 0.7 } = props;
  const { fontSize: size = 14 } = StyleSheet.flatten(props.style) ?? {};

  const fit = () => {
    const element = text.current as unknown as HTMLElement | null;
    if (element) fitSoon(element, { lines, size, least: size * minimumFontScale });
  };
  useLayoutEffect(fit);
  // The text is wider or narrower once its own font has loaded.
  useEffect(() => {
    document.fonts.addEventListener('loadingdone', fit);
    return () => document.fonts.removeEventListener('loadingdone', fit);
  });

  return <Text ref={text} numberOfLines={1} onLayout={fit} {...props} />;
}

interface Fit {
  lines: number;
  size: number;
  least: number;
}

const waiting = new Map<HTMLElement, Fit>();

/** Measures all texts together: one by one, each would make the browser lay out the whole page. */
function fitSoon(element: HTMLElement, wanted: Fit): void {
  if (waiting.size === 0) requestAnimationFrame(fitAll);
  waiting.set(element, wanted);
}

function fitAll(): void {
  let texts = [...waiting];
  waiting.clear();
  while (texts.length > 0) {
    for (const [{ style }, { size }] of texts) {
      style.overflowWrap = 'normal';
      style.fontSize = `${size}px`;
    }
    texts = texts
      .filter(([element, { lines }]) => isCut(element, lines))
      .map(([element, fit]): [HTMLElement, Fit] => [element, { ...fit, size: fit.size - 0.5 }])
      .filter(([, { size, least }]) => size >= least);
  }
}

/** Compares fractions of a pixel: browsers cut a text for less than one. */
function isCut(element: HTMLElement, lines: number): boolean {
  const words = document.createRange();
  words.selectNodeContents(element);
  const needed = words.getBoundingClientRect();
  const room = element.getBoundingClientRect();
  const { paddingLeft, paddingRight } = getComputedStyle(element);
  const width = room.width - parseFloat(paddingLeft) - parseFloat(paddingRight);
  return needed.width > width + 0.01 || (lines > 1 && needed.height > room.height + 1);
}
