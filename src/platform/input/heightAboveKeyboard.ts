import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** Null while the on-screen keyboard is closed. */
export function useHeightAboveKeyboard(): number | null {
  const [room, setRoom] = useState<number | null>(null);
  useEffect(() => {
    const listenings = [
      Keyboard.addListener('keyboardDidShow', (event) => setRoom(event.endCoordinates.screenY)),
      Keyboard.addListener('keyboardDidHide', () => setRoom(null)),
    ];
    return () => listenings.forEach((listening) => listening.remove());
  }, []);
  return room;
}
