import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { WebView } from 'react-native-webview';

import { buildSettings } from '../../buildSettings';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { serviceAddress } from '../device/serviceAddress';

export interface WebPageHandle {
  postMessage: (text: string) => void;
  injectJavaScript: (script: string) => void;
}

export interface WebPageProps {
  /** Links in the page do not open. */
  html: string;
  onMessage: (text: string) => void;
  ref?: Ref<WebPageHandle>;
}

/**
 * Tile servers refuse requests from pages without an address. A page with an https address could not load
 * pictures from a development service on http.
 */
const address = `${serviceAddress.startsWith('http:') ? serviceAddress : buildSettings.webOrigin}/`;

export function WebPage({ html, onMessage, ref }: WebPageProps) {
  const view = useRef<WebView>(null);
  const [life, setLife] = useState(1);
  useImperativeHandle(ref, () => ({
    postMessage: (text) => view.current?.postMessage(text),
    injectJavaScript: (script) => view.current?.injectJavaScript(script),
  }));

  // Phones short of memory end the web view in the background.
  const startAgain = () => setLife(life + 1);
  return (
    <WebView
      key={life}
      ref={view}
      source={{ html, baseUrl: address }}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onRenderProcessGone={startAgain}
      onContentProcessDidTerminate={startAgain}
      // Addresses missing in this list would open in the phone's browser. The function below blocks them.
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
      // On Android, a scrolling page around the map would otherwise take its drags.
      nestedScrollEnabled
      bounces={false}
      overScrollMode="never"
      style={styles.page}
    />
  );
}

const styles = themedStyles(() => ({
  page: { backgroundColor: Colors.bg },
}));
