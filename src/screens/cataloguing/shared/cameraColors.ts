/** The palettes are made for light pages: over the camera's picture their accents could not be seen. */
export const CAMERA_GOLD = '#E8C468';
export const CAMERA_TEXT = '#FFFFFF';
export const CAMERA_MUTED = 'rgba(255,255,255,0.65)';
export const CAMERA_BAR = '#111111';
