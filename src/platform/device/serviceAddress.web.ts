import { settings } from '../../settings';

/** The browser app is served by the service itself, unless the build names another address. */
export const serviceAddress = settings.apiBase || window.location.origin;
