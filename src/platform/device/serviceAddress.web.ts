import { settings } from '../../settings';

/** Usually the service itself serves the browser app. */
export const serviceAddress = settings.apiBase || window.location.origin;
