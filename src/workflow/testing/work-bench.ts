import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@ionic/angular/modal-controller';
import { AppState } from '@/core/bus/app-state';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { ConnectionError } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Aws } from '@/core/media/aws';
import { Camera } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Location, type Position } from '@/core/place/location';
import { Auth } from '@/core/session/auth';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { dayjs } from '@/utils/date-provider';
import type { WorkflowJob } from '../workflow-job';
import { FakeServer } from './fake-server';

/** The home of the job below, and a place 1.1 km away. */
export const HOME = { latitude: 40, longitude: -74 };
export const FAR = { latitude: 40.01, longitude: -74 };

/** The workflow on a real store, with everything outside the device in the hands of the test. */
export class WorkBench {
  readonly server = new FakeServer();
  online = true;
  signedIn = true;
  position: Position = HOME;
  /** The screens opened, with their parameters. */
  readonly opened: [string, object?][] = [];
  /** What lies in the object store, by its key. */
  readonly objects = new Map<string, unknown>();
  /** Whether the object store refuses a medium. */
  refuses: (medium: unknown) => boolean = () => false;
  store!: RodeDuvoruv;

  async setUp(): Promise<void> {
    const open = async (screen: string, params?: object) => !!this.opened.push([screen, params]);
    const upload = async (medium: unknown, key: string) => {
      if (!this.online || this.refuses(medium)) throw new ConnectionError();
      this.objects.set(key, medium);
      return { Location: `https://objects/${key}` };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: AppState, useValue: { isOnline: async () => this.online } },
        { provide: Auth, useValue: { isAuthenticated: () => this.signedIn } },
        {
          provide: Aws,
          useValue: {
            uploadImageToS3: upload,
            saveTodoMediaToAws: (medium: unknown, _format: string, path: string) => upload(medium, path),
          },
        },
        { provide: Camera, useValue: { resizeImage: async (image: unknown) => image } },
        { provide: CustomNavController, useValue: { navigateForward: open, navigateRoot: open } },
        {
          provide: DeviceInfoProvider,
          useValue: { uuid: async () => 'device', isNativeMobile: () => false },
        },
        { provide: HttpClient, useValue: this.server },
        { provide: Location, useValue: new FakeLocation(this) },
        { provide: ModalController, useValue: {} },
      ],
    });
    this.store = TestBed.inject(RodeDuvoruv);
    await this.store.init();
    await this.store.clear();
  }
}

class FakeLocation {
  readonly kmDistanceBetween = Location.prototype.kmDistanceBetween;

  constructor(private readonly bench: WorkBench) {}

  readonly get = async () => this.bench.position;
}

/** A job that started `startedAgo` minutes ago and takes two hours. */
export function aJob(id: number, startedAgo = 0): WorkflowJob {
  const start = dayjs().subtract(startedAgo, 'minute');
  return {
    id,
    type: 'dero',
    startTime: start.format('YYYY-MM-DD HH:mm'),
    endTime: start.add(2, 'hour').format('YYYY-MM-DD HH:mm'),
    customerId: 3,
    ruzurozoro_job_id: 5,
    showTimer: true,
    isRepeatClient: false,
    ...HOME,
  } as WorkflowJob;
}
