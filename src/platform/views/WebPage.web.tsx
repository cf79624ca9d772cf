import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';

import type { WebPageProps } from './WebPage';

/** Offers the functions of a phone's web view. Copied into the page as text, so it can use nothing from this file. */
function preparePage() {
  const page = window as Window & { ReactNativeWebView?: object };
  page.ReactNativeWebView = { postMessage: (text: string) => parent.postMessage(text, '*') };
  page.addEventListener('message', ({ data }) => {
    if (!data.script) return;
    const script = document.createElement('script');
    script.text = data.script;
    document.head.appendChild(script).remove();
  });

  // The sandboxed page sends no referrer, so tile servers refuse its requests. It asks the app to load
  // pictures instead.
  const prototype = HTMLImageElement.prototype;
  const source = Object.getOwnPropertyDescriptor(prototype, 'src')!;
  Object.defineProperty(prototype, 'src', {
    get: source.get,
    set(this: HTMLImageElement, address: string) {
      if (!/^https?:/.test(address)) {
        source.set!.call(this, address);
        return;
      }
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = ({ data: picture }) => {
        port1.close();
        const url = picture ? URL.createObjectURL(picture) : address;
        this.addEventListener('load', () => URL.revokeObjectURL(url), { once: true });
        source.set!.call(this, url);
      };
      parent.postMessage({ picture: address }, '*', [port2]);
    },
  });
}

/** Returns pictures only, so that the page cannot read anything else through the app. */
async function fetchPicture(address: string): Promise<Blob | null> {
  try {
    const answer = await fetch(address, { credentials: 'omit', referrerPolicy: 'origin' });
    const file = await answer.blob();
    return answer.ok && file.type.startsWith('image/') ? file : null;
  } catch {
    return null;
  }
}

export function WebPage({ html, onMessage, ref }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const post = (message: unknown) => frame.current?.contentWindow?.postMessage(message, '*');
  useImperativeHandle(ref, () => ({
    postMessage: post,
    injectJavaScript: (script) => post({ script }),
  }));

  const receive = useEffectEvent(async ({ source, data, ports }: MessageEvent) => {
    if (source !== frame.current?.contentWindow) return;
    if (typeof data === 'string') onMessage(data);
    else ports[0]?.postMessage(await fetchPicture(data.picture));
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => void receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  return (
    <iframe
      ref={frame}
      title={/<title>(.*?)<\/title>/.exec(html)?.[1]}
      sandbox="allow-scripts"
      srcDoc={`<script>(${preparePage})()</script>${html}`}
      style={{ flex: 1, width: '100%', border: 'none' }}
    />
  );
}
