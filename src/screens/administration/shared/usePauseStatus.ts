import { configuration } from '../../../api/configuration';
import { useRecord } from '../../../hooks/useRecord';

/** Whether borrowing is paused for everyone, by whom and why. */
export const usePauseStatus = () =>
  useRecord(['admin', 'pause'], configuration.pauseStatus, { freshFor: 0, shows: ['rules'] });
