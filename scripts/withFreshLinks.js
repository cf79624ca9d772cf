const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const CHANGES = [
  {
    tag: 'former-link',
    anchor: /super\.onCreate\(/,
    newSrc: `
    // Android starts the app with its former link again, after it has ended it in the background or from the list of last apps.
    val isRestart = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isRestart) intent.data = null`,
  },
  {
    tag: 'new-link',
    anchor: /override fun onCreate\(/,
    newSrc: `
  // A link that restarts the app comes before React Native listens: it is asked for later.
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }`,
  },
];

/**
 * A link that has started the Android app is followed once. Can go when React Native's `getInitialURL` gives each
 * link a single time, and links that come while the app starts.
 */
module.exports = (config) =>
  withMainActivity(config, (activity) => {
    for (const change of CHANGES) {
      const src = activity.modResults.contents;
      const { contents } = CodeGenerator.mergeContents({
        ...change,
        src,
        newSrc: change.newSrc.slice(1),
        offset: 0,
        comment: '//',
      });
      activity.modResults.contents = contents;
    }
    return activity;
  });
