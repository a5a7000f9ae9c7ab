import { ConnectionError, TimeoutError } from './failure';

/** Sends a request and reads the whole response; fails when none came. */
export async function exchange(
  send: (signal: AbortSignal) => Promise<Response>,
  timeout: number,
): Promise<{ ok: boolean; status: number; text: string }> {
  const signal = AbortSignal.timeout(timeout);
  let response: Response;
  let text: string;
  try {
    response = await send(signal);
    text = await response.text();
  } catch {
    throw signal.aborted ? new TimeoutError() : new ConnectionError();
  }
  // With this status a proxy reports a server that didn't respond.
  if (response.status === 504) throw new ConnectionError();
  return { ok: response.ok, status: response.status, text };
}
