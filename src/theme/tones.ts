import { Colors } from './tokens';

export type Tone =
  | 'success'
  | 'warning'
  | 'danger'
  | 'info'
  | 'gold'
  | 'violet'
  | 'neutral'
  /** Available or not, for books. */
  | 'green'
  | 'red';

interface ToneColors {
  text: string;
  background: string;
  frame: string;
}

export function toneColors(tone: Tone): ToneColors {
  switch (tone) {
    case 'success':
      return { text: Colors.success, background: Colors.successCard, frame: Colors.successBorder };
    case 'warning':
      return { text: Colors.warning, background: Colors.warningCard, frame: Colors.warningBorder };
    case 'danger':
      return { text: Colors.danger, background: Colors.dangerCard, frame: Colors.dangerBorder };
    case 'info':
      return { text: Colors.info, background: Colors.infoCard, frame: Colors.infoBorder };
    case 'gold':
      return { text: Colors.gold, background: Colors.goldCard, frame: Colors.goldBorder };
    case 'violet':
      return { text: Colors.blue, background: Colors.blueCard, frame: 'rgba(0,31,91,0.30)' };
    case 'green':
      return { text: Colors.green, background: Colors.greenCard, frame: Colors.greenBorder };
    case 'red':
      return { text: Colors.red, background: Colors.redCard, frame: Colors.redBorder };
    default:
      return { text: Colors.textMuted, background: Colors.bgCardDeep, frame: Colors.borderFaint };
  }
}
