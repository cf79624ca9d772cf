import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import type { TabParams } from '../../../app/navigation/params';
import type { Tab } from '../../../components/inputs/SegmentedTabs';
import type { SettingsPart } from '../account/AccountTab';
import type { SpaceSearchEntry } from './SpaceSearchEntry';

export type Segment = SpaceSearchEntry['tab'];

export const SEGMENTS: (Tab<Segment> & { key: Segment })[] = [
  { key: 'profile', label: 'Profil', icon: 'user' },
  { key: 'settings', label: 'Réglages', icon: 'settings' },
];

/** What other pages ask for, and where it stands. */
const PLACES = new Map<string | undefined, Segment>([
  ['profile', 'profile'],
  ['activity', 'profile'],
  ['success', 'profile'],
  ['settings', 'settings'],
  ['account', 'settings'],
]);

/** The settings are drawn, and hold still. */
const BEFORE_JUMP = 180;
const ROOM_ABOVE = 12;

function createParts() {
  const views = new Map<SettingsPart, View | null>();
  return {
    refOf: (part: SettingsPart) => (view: View | null) => void views.set(part, view),
    viewOf: (part: SettingsPart) => views.get(part),
  };
}

/** Which half of the space shows, and the way to a part of the settings. */
export function useSegments() {
  const { params } = useRoute<RouteProp<TabParams, 'Profile'>>();
  const wanted = params?.initialTab;
  const [segment, setSegment] = useState<Segment>(PLACES.get(wanted) ?? 'profile');
  const [taken, setTaken] = useState(wanted);
  if (taken !== wanted) {
    setTaken(wanted);
    setSegment(PLACES.get(wanted) ?? segment);
  }

  const scroller = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const [parts] = useState(createParts);
  const [sought, setSought] = useState<SettingsPart | null>(null);
  const jump = useEffectEvent((part: SettingsPart) => {
    setSought(null);
    if (!content.current) return;
    parts.viewOf(part)?.measureLayout(content.current, (_, top) =>
      scroller.current?.scrollTo({ y: Math.max(0, top - ROOM_ABOVE), animated: true }),
    );
  });
  useEffect(() => {
    if (segment !== 'settings' || !sought) return;
    const timer = setTimeout(() => jump(sought), BEFORE_JUMP);
    return () => clearTimeout(timer);
  }, [segment, sought]);

  const show = (next: Segment) => {
    if (next !== segment) scroller.current?.scrollTo({ y: 0, animated: false });
    setSegment(next);
  };
  return {
    segment,
    show,
    showPart: (part: SettingsPart) => {
      show('settings');
      setSought(part);
    },
    refOf: parts.refOf,
    scroller,
    content,
  };
}
