const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const CHANGES = [
  {
    tag: 'former-link',
    anchor: /super\.onCreate\(/,
    newSrc: `
    // Android repeats an old link when it restarts the app, or opens it from the list of recent apps.
    val isRestart = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isRestart) intent.data = null`,
  },
  {
    tag: 'new-link',
    anchor: /override fun onCreate\(/,
    newSrc: `
  // React Native may not listen yet when a link comes. It looks for the link here later.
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
