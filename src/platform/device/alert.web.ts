import type { AlertButton } from 'react-native';

import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { holdBrowserBack } from '../input/browserBack';
import type { AlertOptions } from './alert';
import { onPageLeft } from './pageInFront';

/** Drawn by the app, since the browser's own alert has no choice of buttons. It closes when its page is left. */
export function alert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
): void {
  const choices = buttons?.length ? buttons : [{ text: 'OK' }];
  const dialog = element('dialog', '', css.dialog);
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);

  const close = (then?: () => void) => {
    dialog.close();
    dialog.remove();
    letBackGo();
    stopWatching();
    then?.();
  };
  const press = ({ onPress }: AlertButton) => close(() => onPress?.());
  const goBack = () => {
    const wayOut =
      choices.length === 1 ? choices[0] : choices.find(({ style }) => style === 'cancel');
    if (wayOut) press(wayOut);
    else if (options?.cancelable) close(options.onDismiss);
  };

  const letBackGo = holdBrowserBack(goBack);
  const goWithPage = () => (choices.length === 1 ? press(choices[0]!) : close());
  const stopWatching = options?.isAppWide ? () => {} : onPageLeft(goWithPage);
  dialog.addEventListener('cancel', (event) => {
    event.preventDefault();
    goBack();
  });
  // Close when Escape is released, not pressed: the sheet below reacts to the release and would close too.
  dialog.addEventListener('keydown', (event) => {
    if (event.key === 'Escape') event.preventDefault();
  });
  dialog.addEventListener('keyup', (event) => {
    if (event.key !== 'Escape') return;
    event.stopPropagation();
    goBack();
  });

  // A click on the dimmed page also has the dialog as its target, so we compare positions.
  dialog.addEventListener('click', ({ target, clientX: x, clientY: y }) => {
    const { left, right, top, bottom } = dialog.getBoundingClientRect();
    const isBeside = target === dialog && (x < left || x > right || y < top || y > bottom);
    if (options?.cancelable && isBeside) goBack();
  });

  if (title) dialog.append(element('h2', title, css.title));
  if (message) dialog.append(element('p', message, css.message));
  const row = element('div', '', css.buttons);
  row.style.flexDirection = choices.length > 2 ? 'column' : 'row';
  for (const choice of choices) {
    const button = element('button', choice.text ?? '', css.button);
    if (choice.style === 'cancel') button.style.fontFamily = Typography.sans;
    if (choice.style === 'destructive') button.style.color = Colors.danger;
    button.addEventListener('click', () => press(choice));
    row.append(button);
  }
  dialog.append(row);
  document.body.append(dialog);
  dialog.showModal();
}

type Css = Partial<CSSStyleDeclaration>;

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text: string, style: Css) {
  const made = document.createElement(tag);
  made.textContent = text;
  Object.assign(made.style, style);
  return made;
}

/** Getters, since the colours change with the theme. */
const css = {
  get dialog(): Css {
    return {
      boxSizing: 'border-box',
      margin: 'auto',
      width: `min(320px, calc(100vw - ${2 * Spacing.lg}px))`,
      padding: `${Spacing.lg}px`,
      border: 'none',
      borderRadius: `${Radius.lg}px`,
      boxShadow: '0 0 0 100vmax rgba(0,0,0,0.45)',
      background: Colors.bgCard,
      color: Colors.text,
      fontFamily: Typography.sans,
      fontSize: '14px',
    };
  },
  title: { margin: '0', fontFamily: Typography.sansBold, fontSize: '17px' },
  message: { margin: `${Spacing.sm}px 0 0`, lineHeight: '20px', whiteSpace: 'pre-line' },
  buttons: {
    display: 'flex',
    justifyContent: 'flex-end',
    gap: `${Spacing.sm}px`,
    marginTop: `${Spacing.md}px`,
  },
  get button(): Css {
    return {
      minWidth: '64px',
      minHeight: '44px',
      border: 'none',
      borderRadius: `${Radius.sm}px`,
      background: 'transparent',
      color: Colors.gold,
      fontFamily: Typography.sansBold,
      fontSize: '14px',
      cursor: 'pointer',
    };
  },
} satisfies Record<string, Css>;
