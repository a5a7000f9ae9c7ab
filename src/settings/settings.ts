/** An address that others are appended to, so it ends in "/". */
type Folder = `http${string}/`;

/** What differs from one deployment to the next. Each deployment has one file of this type. */
export interface Settings {
  /** Adds the advertising network's measurement pixel at start. */
  PRODUCTION: boolean;
  /** Base address of the server. */
  API: Folder;
  /** Public address of the web application, which links to single screens begin with. */
  WEB_APP_URL: string;
  /** Host of the pros' public websites, as their addresses are shown: without a scheme. */
  WEBSITE_HOST: string;
  /** Host of the clients' application; set for a test server, which has no public websites. */
  CLIENT_APP_HOST?: string;
  /** The marketplace's web address, as it is shown: without a scheme. */
  MARKETPLACE_HOST: string;
  /** The contract that holds between a pro and marketplace clients unless they agree on another. */
  DEFAULT_CONTRACT_URL: string;
  /** Base address of the help centre. */
  HELP_CENTRE_URL: Folder;
  /** The server's numbers of the kinds of issue that a pro can report. */
  ISSUE_REPORT_TYPES: Record<'damage' | 'low_inventory' | 'pest_report' | 'utility_issue' | 'other', number>;
  /** Where reviews are written: of both applications in the phones' stores, and of the marketplace itself. */
  REVIEW_URLS: Record<'ios' | 'android', { client: string; ruzurozoro: string }> & { place: string };
  CLIENT_DATA: { client_id: string; client_secret: string };
  AWS_ACCESS_KEY_ID: string;
  AWS_SECRET_ACCESS_KEY: string;
  /** Bucket name, "/" and the environment's folder. */
  AWS_S3_BUCKET: string;
  /** Public address of that folder. */
  AWS_S3_BUCKET_URL: Folder;
  AWS_S3_REGION_BUCKET: string;
  /** Address of the object store's interface; bucket and key follow it. */
  AWS_S3_ENDPOINT: Folder;
  /** Public address of the bucket that holds the walkthrough images. */
  WALKTHROUGH_URL: string;
  /** Where the maps script and the geocoding service are. */
  GOOGLE_MAPS_URL: Folder;
  GOOGLE_MAPS_KEY: string;
  /** Where the isochrone service is; empty when the own server plays it. */
  MAPBOX_URL: Folder | '';
  MAPBOX_KEY: string;
  /** Address of the style of all maps, with its key; without it their ground is grey. */
  MAP_STYLE_URL: string;
  FACEBOOK_PIXEL_ID: string;
  /** Script that loads the advertising network's measurement pixel. */
  PIXEL_SCRIPT_URL: string;
  /** Names the front end and the environment; the push service's "env" tag is derived from it. */
  LOGGLY_TAG: string;
  /** The push service's identifier of this application. */
  PUSH_APP_ID: string;
  /** Machine translation of the application's texts; without an address they stay English. */
  TRANSLATION_URL: string;
  TRANSLATION_KEY: string;
  /** Milliseconds after which a text is shown untranslated. */
  TRANSLATION_TIMEOUT: number;
  /** The marketplace's name as pros know it from the web. */
  WEB_NAME: string;
  /** Page with the agreement that pros accept. */
  AGREEMENT_URL: string;
  /** Page with the terms of use. */
  TERMS_OF_USE_URL: string;
  /** Where a pro asks for a custom agreement. */
  LEGAL_EMAIL: string;
  /** The Concierge's e-mail address. */
  SUPPORT_EMAIL: string;
  /** Domain that the marketplace's e-mails come from. */
  MAIL_DOMAIN: string;
  /** Domain that the e-mails of the background check's provider come from. */
  BACKGROUND_CHECK_MAIL_DOMAIN: string;
  /** Web domains of the business listings that certify a pro's equipment at once. */
  LISTING_DOMAINS: string[];
  /** Form that asks for the deletion of an account. */
  ACCOUNT_DELETION_URL: string;
  /** Addresses of the MP4 films that introduce new pros to the two kinds of clients. */
  INTRODUCTION_VIDEOS: { existingClients: string; newClients: string };
  /** URL of the MP4 film that introduces proposals. */
  PROPOSALS_VIDEO_URL: string;
  /** Page on which a pro books a call with the Concierge. */
  SUPPORT_CALL_URL: string;
  /** URL of the MP4 film that presents invoicing. */
  INVOICING_VIDEO_URL: string;
  /** Where a pro asks for another agreement. */
  SALES_EMAIL: string;
  /** The blank W-9 tax form. */
  W9_FORM_URL: string;
  /** The payment provider's page on its security. */
  PAYMENT_SECURITY_URL: string;
  GOOGLE_PLAY_URL: string;
  APP_STORE_URL: string;
}
