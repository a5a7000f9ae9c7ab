import { ConnectionError, TimeoutError } from './failure';

/** Sends a request and reads the whole response; fails when none came. */
export async function exchange(
  send: (signal: AbortSignal) => Promise<Response>,
  timeout: number,
): Promise<{ ok: boolean; status: number; text: string }> {
  const control = new AbortController();
  const { signal } = control;
  const timer = setTimeout(() => control.abort(), timeout);
  // WebKit neither ends nor aborts the upload of a blob that it can't read.
  const aborted = new Promise<never>((_, reject) => signal.addEventListener('abort', reject));
  const read = async () => {
    const response = await send(signal);
    return { response, text: await response.text() };
  };
  const { response, text } = await Promise.race([read(), aborted])
    .catch(() => {
      throw signal.aborted ? new TimeoutError() : new ConnectionError();
    })
    .finally(() => clearTimeout(timer));
  // With this status a proxy reports a server that didn't respond.
  if (response.status === 504) throw new ConnectionError();
  return { ok: response.ok, status: response.status, text };
}
