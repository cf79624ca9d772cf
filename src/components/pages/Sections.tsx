import { Children, type ReactNode } from 'react';
import { Text } from 'react-native';

import { texts } from '../../theme/texts';
import { Touch } from '../buttons/Touch';
import { ErrorBoundary } from './ErrorBoundary';

const NOTICE = 'Cette partie n’a pas pu être affichée.';

/** A section that cannot be drawn shows a notice in its place. The other sections stay. */
export const Sections = ({ children }: { children: ReactNode }) =>
  Children.map(children, (section) => (
    <ErrorBoundary
      instead={(_, retry) => (
        <Touch label={`${NOTICE} Réessayer`} onPress={retry}>
          <Text style={[texts.small, texts.centred]}>
            {NOTICE} <Text style={texts.accent}>Réessayer</Text>
          </Text>
        </Touch>
      )}
    >
      {section}
    </ErrorBoundary>
  ));
