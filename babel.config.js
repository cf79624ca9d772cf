module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    // Metro splits the app at its dynamic imports; Jest cannot run them.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
