import { settings } from '@/settings/development';

/** The settings of this build: the deployment's own and those that are the same everywhere. */
export const AppConfig = {
  ...settings,
  VERSION: '1.35.1',
  TIMEOUT_THRESHOLD: 30000,
  REQUEST_LOG_THRESHOLD: 5000,
};
