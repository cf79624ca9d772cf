import { useEffect, useState } from 'react';

import type { JourneyEvent } from '../../../api/books';
import { buildJourneyMapHtml } from '../../../components/map/buildJourneyMapHtml';
import { useTheme } from '../../../theme/ThemeProvider';

/** The map as a page, once its text is put together. */
export function useJourneyPage(events: JourneyEvent[]): string | null {
  const { colors, isDark } = useTheme();
  const [html, setHtml] = useState<string | null>(null);
  useEffect(() => {
    let isOpen = true;
    void buildJourneyMapHtml(colors, events, isDark).then((text) => {
      if (isOpen) setHtml(text);
    });
    return () => {
      isOpen = false;
    };
  }, [colors, events, isDark]);
  return html;
}
