import { runInThisContext } from 'node:vm';

// The `process` that Jest gives its tests is a copy, which dates do not follow.
const { env } = runInThisContext('process') as NodeJS.Process;
const zoneOfTests = env.TZ;

afterEach(() => void (env.TZ = zoneOfTests));

export const setPhoneZone = (zone: string) => void (env.TZ = zone);
