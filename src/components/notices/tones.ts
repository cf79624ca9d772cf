import { Colors } from '../../theme/tokens';

export type Tone =
  | 'success' | 'warning' | 'danger' | 'info' | 'gold' | 'violet' | 'neutral'
  /** Of a book that can be had, or not. */
  | 'green' | 'red';

interface ToneColors {
  text: string;
  background: string;
  frame: string;
}

/** The colours of a tone in the palette in force. */
export function toneColors(tone: Tone): ToneColors {
  switch (tone) {
    case 'success':
      return { text: Colors.success, background: Colors.successBg, frame: Colors.successBorder };
    case 'warning':
      return { text: Colors.warning, background: Colors.warningBg, frame: Colors.warningBorder };
    case 'danger':
      return { text: Colors.danger, background: Colors.dangerBg, frame: Colors.dangerBorder };
    case 'info':
      return { text: Colors.info, background: Colors.infoBg, frame: Colors.infoBorder };
    case 'gold':
      return { text: Colors.gold, background: Colors.goldBg, frame: Colors.goldBorder };
    case 'violet':
      return { text: Colors.blue, background: Colors.blueBg, frame: 'rgba(0,31,91,0.30)' };
    case 'green':
      return { text: Colors.green, background: Colors.greenBg, frame: Colors.greenBorder };
    case 'red':
      return { text: Colors.red, background: Colors.redBg, frame: Colors.redBorder };
    default:
      return { text: Colors.textMuted, background: Colors.bgCardDeep, frame: Colors.borderFaint };
  }
}
