import { useState } from 'react';

import { typedTime } from '../../../utils/openingHours';
import { atTime, firstVisit, movedOn, onDay } from './visitTime';

const timeOf = (date: Date) => date.toTimeString().slice(0, 5);

/** The day and the time at which the member would bring the book. Kept while the sheet is closed. */
export function useVisitTime(isOpen: boolean) {
  const [visit, setVisit] = useState(() => firstVisit(new Date()));
  const [time, setTime] = useState(() => timeOf(visit.at));
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) setVisit(movedOn(visit, new Date()));
  }
  return {
    visit,
    /** What the field shows, whole or not. */
    time,
    chooseDay: (offset: number) => setVisit(onDay(visit, offset, new Date())),
    typeTime: (text: string) => {
      const typed = typedTime(text);
      setTime(typed);
      setVisit(atTime(visit, typed));
    },
  };
}

export type VisitChoice = ReturnType<typeof useVisitTime>;
