import { inject, Injectable, signal } from '@angular/core';
import { LocalSettings } from '@/core/store/local-settings';
import type { ToDoContext } from './to-do-context';

const STARTED = "Tell Client I've Started";
const FINISHED = "Tell Client I've Finished";

/** What follows each step of a marketplace job that is worked through a link. */
const NEXT_STEPS: Record<string, string> = {
  on_the_way: "Tell Client I've Arrived",
  arrived_at_home: STARTED,
};

/** The control that leads a to-do list from step to step; its text is the next one. */
@Injectable({ providedIn: 'root' })
export class FinishControl {
  private readonly localSettings = inject(LocalSettings);

  /** Whether work on the shared to-do list shown last has started. */
  readonly didStartJob = signal(false);

  getSliderText({ page, uuid, jobId, sharedJob }: ToDoContext): string {
    if (page === 'MWToDosPage') return 'Finish Job';
    if (page === 'SharedToDoListPage') return this.didStartJob() ? FINISHED : STARTED;
    if (page === 'PrivateJobPage') {
      return this.localSettings.get(`privateJobStarted/${jobId!}`) === 'true' ? FINISHED : STARTED;
    }
    const lastStep = this.localSettings.get(`sharedJob/${uuid}/last-moment`);
    if (sharedJob?.isPrivate) return lastStep ? FINISHED : STARTED;
    return lastStep ? (NEXT_STEPS[lastStep] ?? FINISHED) : "Tell Client I'm on the Way";
  }
}
