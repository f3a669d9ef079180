/** The school that is built gives the app its icon and its first picture. */
module.exports = ({ config }) => {
  const pictures = `./app/modules/pictures/app-icon/${process.env.EXPO_PUBLIC_SCHOOL || 'lrd_school'}`;
  return {
    ...config,
    icon: `${pictures}/icon.png`,
    android: {
      ...config.android,
      adaptiveIcon: {
        foregroundImage: `${pictures}/adaptive-foreground.png`,
        backgroundImage: `${pictures}/adaptive-background.png`,
        monochromeImage: `${pictures}/adaptive-monochrome.png`,
      },
    },
    web: { ...config.web, favicon: `${pictures}/favicon.png` },
    plugins: [
      ...config.plugins,
      ['expo-splash-screen', { image: `${pictures}/splash.png`, imageWidth: 280, backgroundColor: '#FFFFFF' }],
    ],
  };
};
