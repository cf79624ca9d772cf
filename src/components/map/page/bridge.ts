import type { PageMessage, ScreenMessage } from '../mapMessages';

declare global {
  interface Window {
    /** Put there by the web view. */
    ReactNativeWebView?: { postMessage(text: string): void };
  }
}

export function send(message: PageMessage): void {
  try {
    window.ReactNativeWebView?.postMessage(JSON.stringify(message));
  } catch {
    // The screen has gone.
  }
}

export function listen(handle: (message: ScreenMessage) => void): void {
  const read = (event: Event) => {
    try {
      handle(JSON.parse((event as MessageEvent<string>).data));
    } catch {
      // Not for this page, or unusable: the next message is handled all the same.
    }
  };
  // Android's web view speaks to the document, the others to the window.
  document.addEventListener('message', read);
  window.addEventListener('message', read);
}
