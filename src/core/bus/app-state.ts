/*
 * Keeps two signals, for the connection and for the foreground, and feeds them from browser events
 * and from the platform's pause and resume. Changes go through two private methods that store the
 * value and then publish it; only the device's first answer about its connection is stored without
 * being published.
 */
import { inject, Injectable, signal } from '@angular/core';
import { Network } from '@capacitor/network';
import { Platform } from '@ionic/angular/platform';
import { Events } from './events';

/** Whether the device is online and the application in the foreground; each report goes out on the bus. */
@Injectable({ providedIn: 'root' })
export class AppState {
  private readonly events = inject(Events);
  private readonly platform = inject(Platform);

  readonly POOR_CONNECTION_TIMEOUT = 300000;
  /**
   * Undefined until an event or the device has told; `isOnline` asks the device only in that
   * state.
   */
  private readonly connected = signal<boolean | undefined>(undefined);
  private readonly foreground = signal(true);

  get online(): boolean | undefined {
    return this.connected();
  }

  get active(): boolean {
    return this.foreground();
  }

  constructor() {
    addEventListener('online', () => this.reportConnection(true));
    addEventListener('offline', () => this.reportConnection(false));
    // Pause and resume are listened to only once the platform is ready; then the device is asked
    // for its connection.
    void this.platform.ready().then(() => {
      this.platform.pause.subscribe(() => this.reportForeground(false));
      this.platform.resume.subscribe(() => this.reportForeground(true));
      return this.isOnline();
    });
  }

  async isOnline(): Promise<boolean> {
    if (this.online === undefined) {
      const { connected } = await Network.getStatus();
      // An event that came while the device was asked is newer than its answer.
      if (this.online === undefined) this.connected.set(connected);
    }
    return !!this.online;
  }

  /**
   * Repeats the present values for subscribers that came too late, since the bus keeps nothing for
   * them. The connection may still be undefined here.
   */
  fireCurrentState(): void {
    this.events.publish('app:connection', { online: this.online });
    this.events.publish('app:state', { active: this.active });
  }

  /**
   * Counts as offline at once, and as online again after 300000 ms, which is five minutes.
   */
  setPoorConnectionState(): void {
    this.reportConnection(false);
    setTimeout(() => this.reportConnection(true), this.POOR_CONNECTION_TIMEOUT);
  }

  private reportConnection(online: boolean): void {
    // Stored before it is published, so that a handler that reads `online` finds the new value.
    this.connected.set(online);
    this.events.publish('app:connection', { online });
  }

  private reportForeground(active: boolean): void {
    this.foreground.set(active);
    this.events.publish('app:state', { active });
  }
}
