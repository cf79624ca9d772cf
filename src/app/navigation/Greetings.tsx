import { useEffect, useState, type ReactNode } from 'react';

/** Leaves a slow network to the first screen's code and data. */
const AFTER_START_MS = 1000;

/** The dialogs open one at a time, in this order. */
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

/** Dialogs that open by themselves after the start. Where a browser can't load their code, they stay away. */
export function Greetings() {
  const [dialogs, setDialogs] = useState<ReactNode>(null);

  useEffect(() => {
    const timer = setTimeout(() => load().then(setDialogs, () => undefined), AFTER_START_MS);
    return () => clearTimeout(timer);
  }, []);
  return dialogs;
}
