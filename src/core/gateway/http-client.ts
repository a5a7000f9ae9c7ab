import { inject, Injectable } from '@angular/core';
import { AppConfig } from '../app-config';
import { AppState } from '../bus/app-state';
import { Events } from '../bus/events';
import { LocalSettings } from '../store/local-settings';
import { RequestCache } from '../store/request-cache';
import { DeviceInfoProvider } from './device-info-provider';
import { exchange } from './exchange';
import { BreakdownError, ConnectionError } from './failure';
import { Logger } from './logger';

export interface RequestOptions {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  /** A path relative to the server's base URL, or an absolute URL beginning "https://". */
  url: string;
  payload?: unknown;
  timeout?: number;
  /** What is asked for may not exist yet: a 404 resolves to nothing then, whatever its body says. */
  optional?: boolean;
}

const REFUSED_TOKEN = [
  'Authentication failled for this homekeeper',
  'Authentication failed for this homekeeper',
  'The access token is invalid',
];

/**
 * All requests to the server go through here. A call rejects with the server's error body, or with a connection error.
 */
@Injectable({ providedIn: 'root' })
export class HttpClient {
  private readonly appState = inject(AppState);
  private readonly cache = inject(RequestCache);
  private readonly device = inject(DeviceInfoProvider);
  private readonly events = inject(Events);
  private readonly localSettings = inject(LocalSettings);
  private readonly logger = inject(Logger);

  /** Offline, resolves to the last response for this URL. */
  async get<T>(url: string, options?: Pick<RequestOptions, 'optional'>): Promise<T> {
    return (await this.appState.isOnline()) ? this.getNoCache(url, options) : this.getFromCache(url);
  }

  /** For a list without entries the server may answer null or 404. */
  async getList<T>(url: string): Promise<T[]> {
    return (await this.get<T[] | null>(url, { optional: true })) ?? [];
  }

  /** Never an offline copy. */
  async getListNoCache<T>(url: string): Promise<T[]> {
    return (await this.getNoCache<T[] | null>(url, { optional: true })) ?? [];
  }

  async getNoCache<T>(url: string, options?: Pick<RequestOptions, 'optional' | 'timeout'>): Promise<T> {
    const token = this.token();
    const answer = await this.request<T>({ method: 'GET', url, ...options });
    // What comes after a sign-out belongs to the pro who left: it counts as lost, so that nobody stores it.
    if (token !== this.token()) throw new ConnectionError();
    // An empty response is one, too: offline it must not look like a URL that was never read.
    this.cache.store(url, answer ?? null);
    return answer;
  }

  async getFromCache<T>(url: string): Promise<T> {
    const answer = await this.cache.retrieve<T>(url);
    if (answer === undefined) throw new Error('Something went wrong.');
    return answer;
  }

  post<T>(url: string, payload: unknown): Promise<T> {
    return this.request({ method: 'POST', url, payload });
  }

  put<T>(url: string, payload: unknown): Promise<T> {
    return this.request({ method: 'PUT', url, payload });
  }

  delete<T>(url: string): Promise<T> {
    return this.request({ method: 'DELETE', url });
  }

  async request<T>({ method, url, payload, timeout, optional }: RequestOptions): Promise<T> {
    const address = this.isExternalUrl(url) ? url : AppConfig.API + url;
    const start = Date.now();
    try {
      const headers = await this.headers(url);
      const body = payload === undefined ? undefined : JSON.stringify(payload);
      const request = { method, headers, body };
      return await this.send<T>(address, request, timeout || AppConfig.TIMEOUT_THRESHOLD, optional);
    } catch (failure) {
      this.logger.requestError(failure, address, payload);
      throw failure;
    } finally {
      const duration = Date.now() - start;
      if (duration >= AppConfig.REQUEST_LOG_THRESHOLD) {
        this.logger.log({ message: 'Request duration', duration, url: address, payload });
      }
    }
  }

  isExternalUrl(url: string): boolean {
    return url.startsWith('https://');
  }

  isUnauthorized(value: unknown): boolean {
    const { code, message } = (value ?? {}) as { code?: unknown; message?: unknown };
    return String(code) === '401' || REFUSED_TOKEN.includes(message as string);
  }

  private async send<T>(
    address: string,
    request: RequestInit,
    timeout: number,
    optional = false,
  ): Promise<T> {
    const token = this.token();
    const { ok, status, text } = await exchange((signal) => fetch(address, { ...request, signal }), timeout);
    if (ok) return decode(text);
    if (optional && status === 404) return undefined as T;

    const failure = unwrap(text);
    // A late response to the former pro's token says nothing about the present one.
    if (this.isUnauthorized(failure) && token === this.token()) {
      this.events.publish('auth:logout', { forced: true });
    }
    throw status < 500 ? failure : new BreakdownError(failure);
  }

  private async headers(url: string): Promise<Record<string, string>> {
    const contentType = { 'Content-Type': 'application/json' };
    if (this.isExternalUrl(url)) return contentType;
    const [uuid, build, info] = await Promise.all([
      this.device.uuid(),
      this.device.getAppVersion(),
      this.device.getDeviceInfo(),
    ]);
    return {
      ...contentType,
      Authorization: this.token(),
      'X-App-Version': AppConfig.VERSION,
      'X-App-Name': 'rivu-vedu',
      'X-App-Device-UUID': uuid,
      'X-App-Build': build || AppConfig.VERSION,
      'X-App-Device-OS-Name': info.operatingSystem ?? '',
      'X-App-Device-OS-Version': info.osVersion ?? '',
      'X-App-Device-Model': info.model ?? '',
    };
  }

  private token(): string {
    return `${this.localSettings.get('dero_token_type')} ${this.localSettings.get('dero_token')}`;
  }
}

function decode<T>(text: string): T {
  try {
    return (text ? JSON.parse(text) : undefined) as T;
  } catch {
    // Something on the way answered in the server's place, such as a hotel's log-in page.
    throw new ConnectionError();
  }
}

/** The error body of a response, or its `error` member. A body that isn't JSON is a proxy's page for developers. */
function unwrap(text: string): unknown {
  try {
    const body = JSON.parse(text);
    return body?.error ?? body;
  } catch {
    return new BreakdownError();
  }
}
