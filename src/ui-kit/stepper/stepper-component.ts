/*
 * Shows a request's steps and how its client was notified. A tap runs through select, which moves
 * the signals for the template and tells the host when another step was chosen. Notification lines
 * are derived from the history input by way of the CHANNELS table, and viewHistory sends that same
 * history back out with the channel asked for.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  OnInit,
  output,
  signal,
} from '@angular/core';
import { dayjs } from '@/utils/date-provider';
import { titleCase } from '@/utils/texts';
import { ImageComponent } from '../image/image-component';
import { RowComponent } from '../row/row-component';
import { TextComponent } from '../text/text-component';
import type { Channel, NotificationHistory, StepperItem } from './stepper-item';

/**
 * The order here is the order of the lines shown. Each channel reports success with a word of its
 * own, compared exactly, capitals included.
 */
const CHANNELS: { channel: Channel; success: string; notified: string; failed: string }[] = [
  {
    channel: 'app',
    success: 'sent',
    notified: 'Notified in app',
    failed: 'In-app notifications not set up',
  },
  { channel: 'sms', success: 'queued', notified: 'Notified via sms', failed: 'Failed to notify via sms' },
  { channel: 'email', success: 'OK', notified: 'Notified via email', failed: 'Failed to notify via email' },
];

export interface StepperSelection {
  selectedIndex: number;
  previouslySelectedIndex: number;
  selectedStep: StepperItem;
  previouslySelectedStep: StepperItem;
}

/** History of a request, step by step; a tap opens a step. */
@Component({
  selector: 'dero-stepper',
  imports: [ImageComponent, RowComponent, TextComponent],
  templateUrl: './stepper-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StepperComponent implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly items = input<StepperItem[]>([]);
  readonly notificationHistory = input<NotificationHistory>();
  readonly selectionChange = output<StepperSelection>();
  readonly viewProAction = output<number | string>();
  readonly viewHistoryDetails = output<NotificationHistory>();

  protected readonly selected = signal(0);
  protected readonly touched = signal(false);
  protected readonly open = signal(false);

  /**
   * A channel without an entry in the history gives no line at all; one with any status but its
   * success word gives the failed text. So "queued" reads "Notified via sms" for sms, but "Failed
   * to notify via email" for email.
   */
  protected readonly notifications = computed(() => {
    const sent = this.notificationHistory()?.notifications ?? {};
    return CHANNELS.filter(({ channel }) => sent[channel]).map(({ channel, success, notified, failed }) => {
      const done = sent[channel]?.status === success;
      return { channel, done, text: done ? notified : failed };
    });
  });

  ngOnInit(): void {
    // Scrolled away and back, the list shows its steps at a glance again.
    const observer = new IntersectionObserver(() => this.open.set(false));
    observer.observe(this.element);
    // Ends the observation together with the component, whose signal the callback would otherwise
    // go on setting.
    this.destroyRef.onDestroy(() => observer.disconnect());
  }

  protected select(index: number): void {
    // Read before the signal is set, since the event reports both the old and the new step.
    const previous = this.selected();
    this.selected.set(index);
    this.touched.set(true);
    this.open.set(true);
    // A tap on the current step still opens it but reports nothing. As selected starts at 0, that
    // includes a first tap on the first step.
    if (index !== previous) {
      this.selectionChange.emit({
        selectedIndex: index,
        previouslySelectedIndex: previous,
        selectedStep: this.items()[index],
        previouslySelectedStep: this.items()[previous],
      });
    }
  }

  /**
   * Only the first match of each phrase is replaced, with capitals respected: "The pro declined,
   * saying no" becomes " said no", the leading space included.
   */
  protected buildDeclinedString(text: string): string {
    return text.replace('The pro declined,', '').replace('saying', 'said');
  }

  /**
   * The pattern uses a twelve-hour clock without a leading zero, so 14:05 leaves format as
   * "2:05PM" before titleCase gets it.
   */
  protected buildDate(text: string): string {
    return titleCase(dayjs(text).format('ddd M/D/YY h:mmA'));
  }

  protected viewHistory(channel: Channel): void {
    // Writes the channel into the host's own history object and emits that object, not a copy. The
    // assertion holds for channels taken from notifications, which is empty without a history.
    this.viewHistoryDetails.emit(Object.assign(this.notificationHistory()!, { notification_type: channel }));
  }
}
