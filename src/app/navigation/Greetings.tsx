import { useEffect, useState, type ReactNode } from 'react';

/** By then the first screen is drawn: its code and its data go first. */
const AFTER_START = 1000;

/** In the order in which they come, one at a time. */
async function load() {
  const [{ FirstLoginCoach }, { EmailCheck }, { LocationNudgeDialog }, { hasSeenFirstLoginCoach }] =
    await Promise.all([
      import('../../screens/auth/FirstLoginCoach'),
      import('../../screens/home/Home/EmailCheck'),
      import('../../screens/auth/LocationNudgeDialog'),
      import('../../screens/auth/shared/seenFlags'),
    ]);
  const isKnown = await hasSeenFirstLoginCoach();
  return (
    <>
      {!isKnown && <FirstLoginCoach />}
      <EmailCheck />
      {isKnown && <LocationNudgeDialog />}
    </>
  );
}

/** The dialogs that come by themselves over the main stack. Without a network they stay away. */
export function Greetings() {
  const [dialogs, setDialogs] = useState<ReactNode>(null);

  useEffect(() => {
    const timer = setTimeout(() => load().then(setDialogs, () => undefined), AFTER_START);
    return () => clearTimeout(timer);
  }, []);
  return dialogs;
}
