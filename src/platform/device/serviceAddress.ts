import { settings } from '../../settings';

export const serviceAddress = settings.apiBase;
