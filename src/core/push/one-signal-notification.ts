/*
 * Connects the push plugin to the signed-in pro and to the server. initOneSignal opens the plugin,
 * listens for clicks and asks for permission; afterPromptAnswer then tags the device and listens
 * for notifications in the foreground, while the pro is loaded and named alongside. Naming that
 * fails is repeated by a timer, which a sign-out cancels. Arriving and opened notifications are
 * reported through CleaningOportunities.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { NotificationClickEvent, NotificationWillDisplayEvent } from 'onesignal-cordova-plugin';
import { AppConfig } from '../app-config';
import { Events } from '../bus/events';
import { Logger } from '../gateway/logger';
import { PushService } from '../platform/push-service';
import { Auth } from '../session/auth';
import { Me } from '../session/me';
import { CleaningOportunities } from './cleaning-oportunities';

const RETRY_INTERVAL = 10 * 60 * 1000;
/**
 * Counts the repeats after the first attempt, so eleven attempts in all.
 */
const RETRIES = 10;

/** Sets up push notifications, through which the server tells pros of new jobs. */
@Injectable({ providedIn: 'root' })
export class OneSignalNotification {
  private readonly auth = inject(Auth);
  private readonly events = inject(Events);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly opportunities = inject(CleaningOportunities);
  private readonly pushService = inject(PushService);

  readonly envTag = AppConfig.LOGGLY_TAG.replace('cd', 'hk');
  /**
   * Kept so that a sign-out or a newer call can cancel the waiting retry; otherwise the device
   * could be named after a pro who has left.
   */
  private retry?: ReturnType<typeof setTimeout>;

  constructor() {
    this.events.subscribe('auth:logout', () => clearTimeout(this.retry));
  }

  /** Runs again whenever the connection returns. */
  async initOneSignal(): Promise<void> {
    try {
      const push = await this.pushService.open();
      if (!push) return;
      // Taking the listener off first keeps it single when this runs again; otherwise one click
      // would be reported twice.
      push.Notifications.removeEventListener('click', this.onNotificationOpened);
      push.Notifications.addEventListener('click', this.onNotificationOpened);
      await push.Notifications.requestPermission();
      await this.afterPromptAnswer();
    } catch (failure) {
      this.logger.error(failure, 'onesignal-init');
    }
  }

  async afterPromptAnswer(): Promise<void> {
    try {
      const push = await this.pushService.open();
      push?.User.addTag('env', this.envTag);
      // Not awaited, so the foreground listener is added without waiting for the server's answer
      // about the pro.
      void this.alreadyAuthenticatedInit();
      push?.Notifications.removeEventListener('foregroundWillDisplay', this.onNotificationReceived);
      push?.Notifications.addEventListener('foregroundWillDisplay', this.onNotificationReceived);
    } catch (failure) {
      this.logger.error(failure, 'onesignal-after-prompt');
    }
  }

  async alreadyAuthenticatedInit(): Promise<void> {
    // A refused request would sign out, and with it wipe the work of somebody who holds a job's link.
    if (!this.auth.isAuthenticated()) return;
    try {
      const { user, profile } = await this.me.load();
      await this.setUserIdentification(user.id, profile.email);
    } catch {
      // The next sign-in or start names the pro.
    }
  }

  async setUserIdentification(userId: number, email: string, attempt = 0): Promise<void> {
    // A new call takes over from the waiting retry, which may carry another pro's id and email.
    clearTimeout(this.retry);
    try {
      const push = await this.pushService.open();
      // The login comes first, so that the tag and the email go to this pro; when it throws, both
      // are left out and the retry does all three.
      push?.login(String(userId));
      push?.User.addTag('email', email);
      push?.User.addEmail(email);
    } catch (failure) {
      // A failure at attempt 0 plans attempt 1, one at attempt 9 plans attempt 10, and one at
      // attempt 10 plans nothing. Each failure is logged either way.
      if (attempt < RETRIES) {
        const again = () => void this.setUserIdentification(userId, email, attempt + 1);
        this.retry = setTimeout(again, RETRY_INTERVAL);
      }
      this.logger.error({ failure, platform: Capacitor.getPlatform() }, 'onesignal-set-user-identification');
    }
  }

  /**
   * An arrow function in a field keeps its 'this' when the plugin calls it, and stays the same
   * object, which removeEventListener needs to find it.
   */
  readonly onNotificationReceived = (event: NotificationWillDisplayEvent): void => {
    const id = event.getNotification().notificationId;
    if (id) void this.opportunities.changeStatus('received', id);
  };

  readonly onNotificationOpened = async ({ notification }: NotificationClickEvent): Promise<void> => {
    const { body, title, notificationId } = notification;
    // Published before the report, so the jobs open even when the server is slow or can't be
    // reached.
    this.events.publish('cleaning-opportunity-notification:open', { body, title });
    if (notificationId) await this.opportunities.changeStatus('opened', notificationId);
  };
}
