module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    env: {
      test: {
        plugins: [
          // As in the builds, where Expo adds it. It has to see the code before any other plugin.
          'babel-plugin-react-compiler',
          // Metro splits the app at its dynamic imports; Jest cannot run them.
          '@babel/plugin-transform-dynamic-import',
        ],
      },
    },
  };
};
