import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** How high the part of the window is that an open keyboard leaves; null while there is none. */
export function useKeyboardRoom(): number | null {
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
