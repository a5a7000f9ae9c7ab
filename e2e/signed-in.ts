import type { BrowserContextOptions } from 'playwright-core';

/** Signs an account in at the local server, and gives what a browser keeps of that. */
export async function signedIn(
  origin: string,
  email: string,
): Promise<BrowserContextOptions['storageState']> {
  const body = JSON.stringify({ grant_type: 'password', username: email, password: 'password' });
  const answer = await fetch(`${origin}/api/v1/token`, { method: 'POST', body });
  const { access_token, token_type } = (await answer.json()) as Record<string, string>;
  const localStorage = [
    { name: 'dero_token', value: access_token },
    { name: 'dero_token_type', value: token_type },
  ];
  return { cookies: [], origins: [{ origin, localStorage }] };
}
