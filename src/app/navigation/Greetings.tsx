import { useEffect, useState, type ComponentType } from 'react';

/** By then the first screen is drawn: its code and its data go first. */
const AFTER_START = 1000;

const load = () =>
  Promise.all([
    import('../../screens/auth/FirstLoginCoach').then((m) => m.FirstLoginCoach),
    import('../../screens/auth/LocationNudgeDialog').then((m) => m.LocationNudgeDialog),
  ]);

/** The dialogs that come by themselves over the main stack. Without a network they stay away. */
export function Greetings() {
  const [dialogs, setDialogs] = useState<ComponentType[]>([]);

  useEffect(() => {
    const timer = setTimeout(() => load().then(setDialogs, () => undefined), AFTER_START);
    return () => clearTimeout(timer);
  }, []);
  return dialogs.map((Dialog, index) => <Dialog key={index} />);
}
