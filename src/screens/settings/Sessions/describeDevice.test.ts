import { phoneHeaders } from '../../../platform/device/phoneHeaders';
import { describeDevice } from './describeDevice';

test.each([
  [null, '', 'smartphone'],
  ['okhttp/4.9.2', 'okhttp', 'smartphone'],
  [
    'Mozilla/5.0 (iPad; CPU OS 17_4 like Mac OS X) Version/17.4 Safari/604.1',
    'iPad — Safari',
    'tablet',
  ],
  [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) CriOS/128 Safari/604.1',
    'iPhone — Safari',
    'smartphone',
  ],
  [
    'Mozilla/5.0 (Linux; Android 13; SM-T500) Chrome/128.0 Safari/537.36',
    'Android — Chrome',
    'smartphone',
  ],
  [
    'Mozilla/5.0 (Linux; Tablet; Android 13) Gecko/128.0 Firefox/128.0',
    'Android — Firefox',
    'tablet',
  ],
  [
    'Mozilla/5.0 (Linux; Android 13; Table) Chrome/128.0 Safari/537.36',
    'Android — Chrome',
    'smartphone',
  ],
  [
    'Mozilla/5.0 (Windows NT 10.0; Win64) Chrome/128.0 Safari/537.36 Edg/128.0',
    'Windows — Edge',
    'monitor',
  ],
  ['Mozilla/5.0 (X11; Linux) Chromium/128.0 Chrome/128.0 Safari/537.36', 'Linux', 'monitor'],
  ['TeziVarandel/1.0 (Android 14; SM-A125F)', 'Android', 'smartphone'],
  [phoneHeaders['User-Agent'], 'iPhone', 'smartphone'],
  ['TeziVarandel/1 CFNetwork/1410 Darwin/22.6', 'Mac — CFNetwork', 'monitor'],
])('%s', (userAgent, label, icon) => {
  expect(describeDevice(userAgent)).toEqual({ label, icon });
});
