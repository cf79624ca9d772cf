import { mediaAddress } from './mediaAddress';

test.each([
  ['uploads/a.jpg', 'https://b.mg/', 'https://b.mg/uploads/a.jpg'],
  ['/uploads/a.jpg', 'https://b.mg//', 'https://b.mg/uploads/a.jpg'],
  ['/uploads/a.jpg', '', 'http://localhost/uploads/a.jpg'],
  ['https://c.mg/a.jpg', 'https://b.mg', 'https://c.mg/a.jpg'],
  ['http://c.mg/a.jpg', 'https://b.mg', 'https://c.mg/a.jpg'],
  ['http://b.mg/a.jpg', 'http://b.mg', 'http://b.mg/a.jpg'],
  ['file:///tmp/a.jpg', 'https://b.mg', 'file:///tmp/a.jpg'],
  ['data:image/png;base64,AA', 'https://b.mg', 'data:image/png;base64,AA'],
  ['blob:http://localhost/1', 'https://b.mg', 'blob:http://localhost/1'],
  ['', 'https://b.mg', null],
  [null, 'https://b.mg', null],
])('%s on %s is %s', (path, base, address) => {
  expect(mediaAddress(path, base)).toBe(address);
});
