import type { Settings } from './settings';

/** A deployment with dummy values: copy it to `deployment.ts`, which git ignores, and fill it in. */
export const settings: Settings = {
  PRODUCTION: true,
  API: 'https://server.example.com/',
  WEB_APP_URL: 'https://pro.example.com',
  CLIENT_DATA: { client_id: '0'.repeat(64), client_secret: '0'.repeat(64) },
  AWS_ACCESS_KEY_ID: 'AAAAAAAAAAAAAAAAAAAA',
  AWS_SECRET_ACCESS_KEY: 'secret',
  AWS_S3_BUCKET: 'bucket/production',
  AWS_S3_BUCKET_URL: 'https://bucket.example.com/production/',
  AWS_S3_REGION_BUCKET: 'us-east-1',
  AWS_S3_ENDPOINT: 'https://s3.us-east-1.amazonaws.com/',
  WALKTHROUGH_URL: 'https://walkthrough.example.com',
  GOOGLE_MAPS_URL: 'https://maps.googleapis.com/',
  GOOGLE_MAPS_KEY: 'key',
  MAPBOX_URL: 'https://api.mapbox.com/',
  MAPBOX_KEY: 'pk.key.token',
  FACEBOOK_PIXEL_ID: '0000000000000000',
  PIXEL_SCRIPT_URL: 'https://pixel.example.com/events.js',
  LOGGLY_TAG: 'rivu-vedu-cd-production',
  PUSH_APP_ID: '00000000-0000-0000-0000-000000000000',
  TRANSLATION_URL: 'https://translation.googleapis.com/language/translate/v2',
  TRANSLATION_KEY: 'key',
  TRANSLATION_TIMEOUT: 5000,
};
