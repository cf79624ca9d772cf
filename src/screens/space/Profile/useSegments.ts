import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';

import type { TabParams } from '../../../app/navigation/params';
import type { Tab } from '../../../components/inputs/SegmentedTabs';
import type { SettingsPart } from '../account/AccountTab';

export type Segment = 'profile' | 'settings';

export const SEGMENTS: (Tab<Segment> & { key: Segment })[] = [
  { key: 'profile', label: 'Profil', icon: 'user' },
  { key: 'settings', label: 'Réglages', icon: 'settings' },
];

/** Which segment shows for each `initialTab` that links and other pages ask for. */
const PLACES = new Map<string | undefined, Segment>([
  ['profile', 'profile'],
  ['activity', 'profile'],
  ['success', 'profile'],
  ['settings', 'settings'],
  ['account', 'settings'],
]);

/** Until then the settings are still being drawn, and their parts move. */
const BEFORE_JUMP_MS = 180;
const ROOM_ABOVE = 12;

type Part = SettingsPart | 'form';

function createParts() {
  const views = new Map<Part, View | null>();
  return {
    refOf: (part: Part) => (view: View | null) => void views.set(part, view),
    viewOf: (part: Part) => views.get(part),
  };
}

export function useSegments(isEditing: boolean) {
  const { params } = useRoute<RouteProp<TabParams, 'Profile'>>();
  const wanted = params?.initialTab;
  const [segment, setSegment] = useState<Segment>(PLACES.get(wanted) ?? 'profile');
  const [lastWanted, setLastWanted] = useState(wanted);
  if (lastWanted !== wanted) {
    setLastWanted(wanted);
    setSegment(PLACES.get(wanted) ?? segment);
  }
  // Forgotten once applied: a later link to the same part must be noticed.
  const navigation = useNavigation();
  const forget = useEffectEvent(() => navigation.setParams({ initialTab: undefined }));
  useEffect(() => {
    if (wanted) forget();
  }, [wanted]);

  const scroller = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const [parts] = useState(createParts);
  const [sought, setSought] = useState<SettingsPart | null>(null);
  const moveTo = useEffectEvent((part: Part, animated: boolean) => {
    if (!content.current) return;
    parts
      .viewOf(part)
      ?.measureLayout(content.current, (_, top) =>
        scroller.current?.scrollTo({ y: Math.max(0, top - ROOM_ABOVE), animated }),
      );
  });
  /** Scrolls no further than it takes to see the end of `place`. */
  const reveal = (place: View) => {
    scroller.current?.getNativeScrollRef()?.measureInWindow((_left, top, _width, height) =>
      place.measureInWindow((_placeLeft, placeTop, _placeWidth, placeHeight) => {
        const hidden = placeTop + placeHeight - (top + height);
        if (hidden <= 0) return;
        content.current?.measureInWindow((_contentLeft, contentTop) =>
          scroller.current?.scrollTo({ y: top - contentTop + hidden }),
        );
      }),
    );
  };

  useEffect(() => {
    if (segment !== 'settings' || !sought) return;
    const timer = setTimeout(() => {
      setSought(null);
      moveTo(sought, true);
    }, BEFORE_JUMP_MS);
    return () => clearTimeout(timer);
  }, [segment, sought]);

  // The button that opens the form stands far above it. Once it closes, the page is much shorter.
  const isFormInFront = isEditing && segment === 'profile';
  useEffect(() => {
    if (!isFormInFront) return undefined;
    moveTo('form', false);
    return () => moveTo('form', false);
  }, [isFormInFront]);

  const show = (next: Segment) => {
    if (next !== segment) scroller.current?.scrollTo({ y: 0, animated: false });
    setSegment(next);
  };
  return {
    segment,
    isFormInFront,
    show,
    showPart: (part: SettingsPart) => {
      show('settings');
      setSought(part);
    },
    refOf: parts.refOf,
    reveal,
    scroller,
    content,
  };
}
