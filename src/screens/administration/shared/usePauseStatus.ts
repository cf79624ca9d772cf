import { configuration } from '../../../api/configuration';
import { useRecord } from '../../../hooks/useRecord';

export const usePauseStatus = () =>
  useRecord(['admin', 'pause'], configuration.pauseStatus, { freshFor: 0, shows: ['rules'] });
