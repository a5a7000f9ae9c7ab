/*
 * Supplies the settings for a run against the local server, as one constant typed by `Settings`.
 * The addresses of the server, its media, map style, translation and legal pages are all built on
 * one origin. That origin is worked out once, when the module loads, so they follow the host and
 * port the page was opened from.
 */
import type { Settings } from './settings';

/**
 * The closing slash meets the `Folder` type and lets paths such as "media/local/" be appended
 * directly; `WEB_APP_URL` cuts it off again with `slice(0, -1)`. The fixed address serves where
 * there is no `location`, as outside a browser.
 */
const origin = `${globalThis.location?.origin ?? 'http://localhost:8100'}/`;

/** Everything points at the local server, which also serves the application. */
export const settings: Settings = {
  PRODUCTION: false,
  API: origin,
  WEB_APP_URL: origin.slice(0, -1),
  WEBSITE_HOST: 'pros.example.com',
  HELP_CENTRE_URL: 'https://help.example.com/',
  ISSUE_REPORT_TYPES: { damage: 1, low_inventory: 2, pest_report: 3, utility_issue: 4, other: 5 },
  REVIEW_URLS: {
    ios: { client: 'https://apps.example.com/client', ruzurozoro: 'https://apps.example.com/pro' },
    android: { client: 'https://play.example.com/client', ruzurozoro: 'https://play.example.com/pro' },
    place: 'https://maps.example.com/write-review',
  },
  CLIENT_DATA: { client_id: 'local', client_secret: 'local' },
  AWS_ACCESS_KEY_ID: 'LOCAL',
  AWS_SECRET_ACCESS_KEY: 'local',
  AWS_S3_BUCKET: 'media/local',
  AWS_S3_BUCKET_URL: `${origin}media/local/`,
  AWS_S3_REGION_BUCKET: 'local',
  AWS_S3_ENDPOINT: origin,
  WALKTHROUGH_URL: `${origin}media`,
  GOOGLE_MAPS_URL: origin,
  GOOGLE_MAPS_KEY: 'local',
  MAPBOX_URL: '',
  MAPBOX_KEY: 'local',
  MAP_STYLE_URL: `${origin}maps/style.json`,
  FACEBOOK_PIXEL_ID: '',
  PIXEL_SCRIPT_URL: '',
  LOGGLY_TAG: 'rivu-vedu-cd-local',
  PUSH_APP_ID: '',
  TRANSLATION_URL: `${origin}local/translate`,
  TRANSLATION_KEY: '',
  TRANSLATION_TIMEOUT: 5000,
  WEB_NAME: 'DERO',
  AGREEMENT_URL: `${origin}legal/service-provider.html`,
  ACCOUNT_DELETION_URL: `${origin}legal/delete-account.html`,
  INTRODUCTION_VIDEOS: {
    existingClients: `${origin}videos/introduction.mp4`,
    newClients: `${origin}videos/introduction.mp4`,
  },
  SALES_EMAIL: 'sales@example.com',
  GOOGLE_PLAY_URL: 'https://play.google.com/store/apps/details?id=com.example.pro&hl=en_US',
  APP_STORE_URL: 'https://apps.apple.com/us/app/id0000000000',
};
