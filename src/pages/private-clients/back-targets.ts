import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';

/** Where the back arrows of a client's hub and of a private job lead; never to each other at the same time. */
@Injectable({ providedIn: 'root' })
export class BackTargets {
  private readonly localSettings = inject(LocalSettings);
  private readonly store = inject(RodeDuvoruv);

  async ofHub(): Promise<string> {
    const route = (await this.store.retrieve('privateClientBackRoute')) || 'clients';
    // The client's messages can close the circle too: from the hub to a job, to the messages, to the hub.
    const jobLeadsBack =
      this.localSettings.get('privateJobBackPage')?.startsWith('client-messages/') &&
      this.localSettings.get('clientMessagesBackPage')?.startsWith('private-client/');
    return jobLeadsBack ? 'clients' : route;
  }

  async leadHubToClients(): Promise<void> {
    await this.store.save('privateClientBackRoute', 'clients');
  }

  async leadHubToJob(jobId: Id): Promise<void> {
    await this.store.save('privateClientBackRoute', `private-job/${jobId}`);
    if (this.localSettings.get('privateJobBackPage')?.startsWith('private-client/')) {
      this.localSettings.set('privateJobBackPage', 'jobs');
    }
  }

  async leadJobToHub(clientId: Id): Promise<void> {
    this.localSettings.set('privateJobBackPage', `private-client/${clientId}`);
    if ((await this.ofHub()).startsWith('private-job/')) await this.leadHubToClients();
  }
}
