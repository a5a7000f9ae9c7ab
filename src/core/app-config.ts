import { settings } from '@/settings/development';
import { version } from '../../package.json';

/** The settings of this build: the deployment's own and those that are the same everywhere. */
export const AppConfig = {
  ...settings,
  VERSION: version,
  TIMEOUT_THRESHOLD: 30000,
  REQUEST_LOG_THRESHOLD: 5000,
};
