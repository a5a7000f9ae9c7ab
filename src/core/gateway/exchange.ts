import { ConnectionError, TimeoutError } from './failure';

/** Sends a request and reads the whole answer; fails when none came. */
export async function exchange(
  send: (signal: AbortSignal) => Promise<Response>,
  timeout: number,
): Promise<{ ok: boolean; text: string }> {
  const signal = AbortSignal.timeout(timeout);
  let response: Response;
  let text: string;
  try {
    response = await send(signal);
    text = await response.text();
  } catch {
    throw signal.aborted ? new TimeoutError() : new ConnectionError();
  }
  // So the service worker reports a lost connection, and a gateway a server that kept silent.
  if (response.status === 504) throw new ConnectionError();
  return { ok: response.ok, text };
}
