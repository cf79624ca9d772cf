const fs = require('fs');
const path = require('path');

const { FileStore } = require('@expo/metro-config/file-store');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

// With "live" imports, each use of an imported name asks its module again, which costs phones a quarter of the start.
// Can go once Expo no longer turns them on by itself.
process.env.EXPO_UNSTABLE_LIVE_BINDINGS ??= '0';

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('woff2', 'wasm');

// On phones a module runs when it is first needed, not before the first page. The browser build would only grow.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (files, options, getDependencies) => {
  const { transform } = await getTransformOptions(files, options, getDependencies);
  return {
    transform: {
      ...transform,
      inlineRequires: options.platform !== 'web',
      // Every component or query needs these: looking them up once is faster.
      nonInlinedRequires: [
        'react',
        'react-native',
        'react/jsx-runtime',
        'react/compiler-runtime',
        'scheduler',
        './utils.js',
      ],
    },
  };
};

// The usual place, the machine's temporary folder, may hold another user's cache.
const cache = path.join(__dirname, '.cache/metro');
fs.mkdirSync(cache, { recursive: true });
config.cacheStores = [new FileStore({ root: cache })];
config.fileMapCacheDirectory = cache;

// The browser build holds the settings of app.config.ts, so files built before a change there are out of date.
const { exp } = getConfig(__dirname, { isPublicConfig: true, skipSDKVersionRequirement: true });
config.cacheVersion = JSON.stringify(exp);

module.exports = config;
