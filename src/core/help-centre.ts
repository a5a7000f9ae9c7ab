import { AppConfig } from './app-config';

/** The URL of an article, at one of its sections when that is named. */
export function helpCentre(article: string, section = ''): string {
  return AppConfig.HELP_CENTRE_URL + article + (section && `#${section}`);
}
