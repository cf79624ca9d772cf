import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** Browsers do not fit a text to its line, or to its `numberOfLines`, themselves. */
export function OneLineText(props: TextProps) {
  const text = useRef<Text>(null);
  const { numberOfLines: lines = 1, minimumFontScale = 0.7 } = props;
  const { fontSize: size = 14 } = StyleSheet.flatten(props.style) ?? {};

  const fit = () => {
    const element = text.current as unknown as HTMLElement | null;
    if (element) fitSoon(element, { lines, size, least: size * minimumFontScale });
  };
  useLayoutEffect(fit);
  // A face that arrives later may be wider than the one that stood in for it.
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

/**
 * Before the browser next paints, and all texts together: whoever reads a size after a change has the
 * whole page laid out anew.
 */
function fitSoon(element: HTMLElement, wanted: Fit): void {
  if (waiting.size === 0) requestAnimationFrame(fitAll);
  waiting.set(element, wanted);
}

function fitAll(): void {
  let texts = [...waiting];
  waiting.clear();
  while (texts.length > 0) {
    for (const [{ style }, { size }] of texts) {
      // A word too long for its line makes the text smaller: it is not broken.
      style.overflowWrap = 'normal';
      style.fontSize = `${size}px`;
    }
    texts = texts
      .filter(([element, { lines }]) => isCut(element, lines))
      .map(([element, fit]): [HTMLElement, Fit] => [element, { ...fit, size: fit.size - 0.5 }])
      .filter(([, { size, least }]) => size >= least);
  }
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
