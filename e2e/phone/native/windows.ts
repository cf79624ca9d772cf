// Windows over the app: React Native's Modals, and the system's own, such as the gallery.
import { isModal, isText, reportLater, shown, textOf, walk, type View } from './views';

export type SystemWindow = 'gallery' | 'camera' | 'share sheet';

/** How long the member needs for each, in milliseconds. A test may change it. */
export const staysOpen = { gallery: 700, camera: 700, 'share sheet': 900 };

export interface Windows {
  /** React has drawn anew; `before` are the old views. */
  update(before: View[]): void;
  isUp(modal: View): boolean;
  /** The window that keeps touches from a view. */
  coverOf(view: View): string | undefined;
  /** Calls `answer` once the member is done with the window. */
  openSystem(name: SystemWindow, answer: () => void): void;
}

export function titleOf(modal: View): string {
  let title = modal.props.accessibilityLabel;
  walk([modal], (view) => {
    title ||= view.props.accessibilityLabel || (isText(view) ? textOf(view) : undefined);
    return !title;
  });
  return `"${title ?? 'Modal'}"`;
}

export function modalsIn(views: View[]): View[] {
  const modals: View[] = [];
  walk(views, (view) => void (isModal(view) && modals.push(view)));
  return modals;
}

/** Android shows each new window above all others. */
export const androidWindows: Windows = {
  update(before) {
    const old = new Set(modalsIn(before).map(({ tag }) => tag));
    for (const modal of modalsIn(shown.views))
      if (!old.has(modal.tag)) reportLater(modal, 'topShow');
  },
  isUp: () => true,
  coverOf: () => undefined,
  openSystem: (name, answer) => void setTimeout(answer, staysOpen[name]),
};
