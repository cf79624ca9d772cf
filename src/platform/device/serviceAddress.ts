import { buildSettings } from '../../buildSettings';

export const serviceAddress = buildSettings.apiBase;
