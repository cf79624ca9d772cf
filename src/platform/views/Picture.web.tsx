import type { CSSProperties } from 'react';

import type { PictureProps } from './Picture';

const addressOf = (source: PictureProps['source']) =>
  typeof source === 'string' ? source : (source as { uri?: string }).uri;

export function Picture({ source, fit = 'cover', top = '50%', onLoad, onError }: PictureProps) {
  return (
    <img
      src={addressOf(source)}
      alt=""
      loading="lazy"
      decoding="async"
      draggable={false}
      onLoad={onLoad}
      onError={onError}
      style={{ ...filling, objectFit: fit, objectPosition: `50% ${top}` }}
    />
  );
}

const filling: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };
