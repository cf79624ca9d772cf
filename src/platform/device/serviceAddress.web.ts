import { buildSettings } from '../../buildSettings';

/** Usually the service itself serves the browser app. */
export const serviceAddress = buildSettings.apiBase || window.location.origin;
