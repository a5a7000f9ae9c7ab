import { abbrLastName } from '@/pipes/dero-abbreviate-last-name';

/** "Dana W."; a client known by an account name has no last name. */
export const clientName = ({ client, last_name }: { client?: string; last_name?: string }): string =>
  [client, abbrLastName(last_name, true)].filter(Boolean).join(' ');
