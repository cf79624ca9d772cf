import type { ExpoConfig } from 'expo/config';

/**
 * Build settings, with the demo's values. Those read from `process.env` can be set for each build.
 * Without `API_BASE` the browser app talks to the address that served it.
 */
const settings = {
  apiBase: process.env.API_BASE ?? '',
  webOrigin: process.env.WEB_ORIGIN ?? 'https://app.tezi-varandel.example',
  nominatimBase: process.env.NOMINATIM_BASE ?? 'https://nominatim.openstreetmap.org',
  mapsSearch: process.env.MAPS_SEARCH ?? 'https://www.google.com/maps/search/',
  supportWhatsapp: process.env.SUPPORT_WHATSAPP ?? 'https://wa.me/261340000000',
  supportEmail: process.env.SUPPORT_EMAIL ?? 'support@tezi-varandel.example',
  contactEmail: process.env.CONTACT_EMAIL ?? 'contact@tezi-varandel.example',
  /** Who keeps the members' data, as the privacy page names them. */
  dataHosts: process.env.DATA_HOSTS ?? 'service, base de données et photos',
  /** In the e-mail addresses that the service makes up for members without one. */
  placeholderEmailDomain: process.env.PLACEHOLDER_EMAIL_DOMAIN ?? 'sans-email.example',
  phoneExample: '034 12 345 67',
  phoneExampleIntl: '+261 34 12 345 67',
  nameExample: 'Haja Rakotomalala',
  emailExample: 'nom@exemple.mg',
  tagline: 'Les livres passent de main en main',
  subtitle: 'Bibliothèque communautaire',
  maker: 'Association Tezi Varandel',
  technologies: [
    'React Native 0.86',
    'Node.js + Hono',
    'Socket.IO (temps réel)',
    'Base de données SQL',
  ],
  /** What this build or update brings, for the update diagnostics. */
  commitMessage: process.env.COMMIT_MESSAGE ?? '',
};

/** Higher for each build that goes to the stores. */
const build = process.env.BUILD_NUMBER ?? '1';

export type Settings = typeof settings;

const name = 'Tezi Varandel';
const applicationId = 'example.tezivarandel.app';
const paper = '#E9EDF3';
const cameraText = `${name} utilise l’appareil photo pour lire les codes de remise et photographier les livres.`;
const photosText = `${name} utilise vos photos pour votre profil, vos livres et vos messages.`;
const locationText = `${name} utilise votre position pour trouver les livres et les relais proches de vous.`;
const unusedText = `${name} ne s’en sert pas.`;

const config: ExpoConfig = {
  name,
  slug: 'tezi-varandel',
  version: '1.0.0',
  scheme: 'tezivarandel',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  backgroundColor: paper,
  icon: './assets/icon.png',
  ios: {
    bundleIdentifier: applicationId,
    buildNumber: build,
    associatedDomains: [`applinks:${new URL(settings.webOrigin).host}`],
    infoPlist: {
      CFBundleDevelopmentRegion: 'fr',
      LSApplicationQueriesSchemes: ['whatsapp'],
      ITSAppUsesNonExemptEncryption: false,
      // Apple wants a text for each permission that a library could ask for. The libraries' own are in English.
      NSFaceIDUsageDescription: unusedText,
      NSLocationAlwaysAndWhenInUseUsageDescription: locationText,
      NSLocationAlwaysUsageDescription: locationText,
      NSMicrophoneUsageDescription: unusedText,
      NSMotionUsageDescription: unusedText,
    },
  },
  android: {
    package: applicationId,
    versionCode: Number(build),
    // Without this file Android phones get no push notifications.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
    blockedPermissions: [
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
    ],
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: paper },
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: [{ scheme: 'https', host: new URL(settings.webOrigin).host }],
      },
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png', lang: 'fr' },
  plugins: [
    [
      'expo-splash-screen',
      { image: './assets/splash.png', imageWidth: 160, backgroundColor: paper },
    ],
    // Android calls a built-in font by its file's name, as our styles do. iPhones don't: there the app loads the fonts.
    ['expo-font', { android: { fonts: ['./assets/fonts'] } }],
    ['expo-camera', { cameraPermission: cameraText, recordAudioAndroid: false }],
    ['expo-image-picker', { cameraPermission: cameraText, photosPermission: photosText }],
    ['expo-location', { locationWhenInUsePermission: locationText }],
    [
      'expo-notifications',
      { icon: './assets/notification.png', color: '#001F5B', defaultChannel: 'default' },
    ],
    [
      'expo-build-properties',
      {
        android: {
          manifestQueries: { package: ['com.whatsapp', 'com.whatsapp.w4b'] },
          // For a phone that tries the local service: Android refuses "http:" otherwise.
          usesCleartextTraffic: settings.apiBase.startsWith('http:') || undefined,
        },
      },
    ],
    'expo-secure-store',
    './scripts/withFreshLinks.js',
    './scripts/withSteadyWindow.js',
  ],
  runtimeVersion: { policy: 'appVersion' },
  updates: process.env.UPDATES_URL ? { url: process.env.UPDATES_URL } : { enabled: false },
  experiments: { reactCompiler: true },
  extra: settings,
};

export default config;
