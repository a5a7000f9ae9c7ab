import { Validators } from '@angular/forms';
import { AppConfig } from '@/core/app-config';
import { FormValidators } from '@/utils/form-validators';

/** The URL of a team's public website as it is shown, without a scheme. */
export const websiteUrl = (suffix: string | null | undefined): string =>
  `${AppConfig.WEBSITE_HOST}/${suffix ?? ''}`;

/** The validators of a business name and of a URL suffix: neither may contain the marketplace's name. */
export const NAME_VALIDATORS = [Validators.required, FormValidators.forbiddenNameValidator(/dero/i)];

export const RESERVED_WORD_ERROR =
  'You can\'t use any variation of the term "dero" in your team or website url.';
