import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { WebView } from 'react-native-webview';

import { settings } from '../../settings';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { serviceAddress } from '../device/serviceAddress';

/** What a screen can do to the page that it shows. */
export interface WebPageHandle {
  /** Sends a text to the page's "message" listeners. */
  postMessage: (text: string) => void;
  injectJavaScript: (script: string) => void;
}

export interface WebPageProps {
  /** The whole page as a text. It is shown alone: no link leads away from it. */
  html: string;
  /** Receives what the page gives to `window.ReactNativeWebView.postMessage`. */
  onMessage: (text: string) => void;
  ref?: Ref<WebPageHandle>;
}

/**
 * The address that the page is said to have: tile servers refuse requests from nowhere. A service
 * without encryption, as in development, could not show its pictures in a page that has it.
 */
const address = `${serviceAddress.startsWith('http:') ? serviceAddress : settings.webOrigin}/`;

/** A page that the app wrote itself, in the phone's web view. */
export function WebPage({ html, onMessage, ref }: WebPageProps) {
  const view = useRef<WebView>(null);
  const [life, setLife] = useState(1);
  useImperativeHandle(ref, () => ({
    postMessage: (text) => view.current?.postMessage(text),
    injectJavaScript: (script) => view.current?.injectJavaScript(script),
  }));

  // A phone short of memory ends the page while the app is in the background.
  const startAgain = () => setLife(life + 1);
  return (
    <WebView
      key={life}
      ref={view}
      source={{ html, baseUrl: address }}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onRenderProcessGone={startAgain}
      onContentProcessDidTerminate={startAgain}
      // iOS asks about the page itself too. What this list leaves out would be opened outside.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url, navigationType }) =>
        url === address && navigationType === 'other'
      }
      setSupportMultipleWindows={false}
      allowsLinkPreview={false}
      allowFileAccess={false}
      allowFileAccessFromFileURLs={false}
      allowUniversalAccessFromFileURLs={false}
      mixedContentMode="never"
      domStorageEnabled={false}
      // On Android a page that scrolls would take the map's own drags.
      nestedScrollEnabled
      bounces={false}
      overScrollMode="never"
      style={styles.page}
    />
  );
}

const styles = themedStyles(() => ({
  // Until the page has drawn itself.
  page: { backgroundColor: Colors.bg },
}));
