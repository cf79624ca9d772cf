import type { Upload } from './uploads';

const NAME = '8d2a6f31-7c45-4e0a-b1d9-64c2e95a0f38';

export const SAMPLE_PORTRAIT = `/uploads/${NAME}`;

const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200">
<path fill="#e8c9a0" d="M0 0h200v200H0z"/>
<circle cx="100" cy="82" r="52" fill="#2c1810"/>
<path fill="#1a4d3a" d="M30 200c0-46 30-66 70-66s70 20 70 66z"/>
<circle cx="100" cy="92" r="36" fill="#9a6240"/>
<path fill="none" stroke="#2c1810" stroke-width="4" stroke-linecap="round" d="M86 104q14 12 28 0M86 88v1M114 88v1"/>
</svg>`;

export const samplePortrait = (): [name: string, upload: Upload] => [
  NAME,
  { bytes: new TextEncoder().encode(picture), type: 'image/svg+xml' },
];
