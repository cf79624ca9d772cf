import type { PageMessage, ScreenMessage } from '../mapMessages';

declare global {
  interface Window {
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
      // Not for this page, or unusable: later messages still count.
    }
  };
  // Android's web view sends messages to the document, others send them to the window.
  document.addEventListener('message', read);
  window.addEventListener('message', read);
}
