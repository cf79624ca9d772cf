const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const SETTINGS = ['fontScale', 'density', 'locale'];

/**
 * A member who sets another text size, display size or language comes back to the page that they left. Otherwise
 * Android starts the app's window anew, and what was being written is gone.
 */
module.exports = (config) =>
  withAndroidManifest(config, (manifest) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    const handled = activity['android:configChanges'].split('|');
    activity['android:configChanges'] = [...new Set([...handled, ...SETTINGS])].join('|');
    return manifest;
  });
