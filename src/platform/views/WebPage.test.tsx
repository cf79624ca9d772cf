import { fireEvent, render, screen } from '@testing-library/react-native';
import { WebView } from 'react-native-webview';

import { WebPage } from './WebPage';

test('a page within the app may load its pictures, leads nowhere else, and comes back when the phone ends it', () => {
  const told = jest.fn();
  render(<WebPage html="<p>Carte</p>" onMessage={told} />);
  const page = screen.UNSAFE_getByType(WebView);
  const baseUrl = 'http://localhost/';
  expect(page.props.source).toEqual({ html: '<p>Carte</p>', baseUrl });
  fireEvent(page, 'message', { nativeEvent: { data: 'ready' } });
  expect(told).toHaveBeenCalledWith('ready');

  const opens = (url: string, navigationType: string) =>
    page.props.onShouldStartLoadWithRequest({ url, navigationType } as never);
  expect(opens(baseUrl, 'other')).toBe(true);
  expect(opens('https://osm.org/copyright', 'click')).toBe(false);

  fireEvent(page, 'renderProcessGone');
  expect(screen.UNSAFE_getByType(WebView)).not.toBe(page);
});
