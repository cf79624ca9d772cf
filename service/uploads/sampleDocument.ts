import type { Upload } from './uploads';

const NAME = '5b1f0c7e-2d94-4c1b-9a57-3f6f1f0b7a21';

/** The certificate of residence of all demo accounts that have one. */
export const SAMPLE_DOCUMENT = `/uploads/${NAME}`;

const LINES = [190, 230, 270, 310, 350, 430, 470];

const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 800" font-family="serif">
<path fill="#fbf7ec" d="M0 0h600v800H0z"/>
<path fill="none" stroke="#1a4d3a" stroke-width="6" d="M30 30h540v740H30z"/>
<text x="300" y="110" font-size="34" text-anchor="middle" fill="#1a4d3a">Certificat de résidence</text>
<text x="300" y="145" font-size="18" text-anchor="middle" fill="#555">Commune urbaine — exemple</text>
${LINES.map((y) => `<path stroke="#b8b2a0" stroke-width="8" d="M80 ${y}h440"/>`).join('')}
<circle cx="430" cy="640" r="70" fill="none" stroke="#8b4513" stroke-width="6"/>
<text x="430" y="648" font-size="22" text-anchor="middle" fill="#8b4513">EXEMPLE</text>
</svg>`;

export const sampleDocument = (): [name: string, upload: Upload] => [
  NAME,
  { bytes: new TextEncoder().encode(picture), type: 'image/svg+xml', isPrivate: true },
];
