// Live reload: starts the local service and Expo's server, for a browser or a phone on this network.
import { spawn } from 'node:child_process';

import { expoEnv } from './expo-env.mjs';
import { installPackages } from './install.mjs';
import { networkAddress } from './network-address.mjs';

installPackages();

const port = process.env.SERVICE_PORT ?? '8082';
const service = spawn(process.execPath, ['--watch', '--import', 'tsx', 'service/serve.ts'], {
  stdio: ['ignore', 'inherit', 'inherit'],
  env: { ...process.env, PORT: port },
});
const expo = spawn(process.execPath, ['node_modules/expo/bin/cli', 'start'], {
  stdio: 'inherit',
  env: { ...expoEnv, API_BASE: `http://${networkAddress()}:${port}` },
});

const stop = () => {
  service.kill();
  expo.kill();
};
process.on('SIGINT', stop).on('SIGTERM', stop);
expo.on('exit', stop);
