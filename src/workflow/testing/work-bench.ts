import 'fake-indexeddb/auto';
import type { Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppState } from '@/core/bus/app-state';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { ConnectionError } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Aws } from '@/core/media/aws';
import { Camera } from '@/core/media/camera';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Overlays } from '@/core/navigation/overlays';
import { Location, type Position } from '@/core/place/location';
import { Auth } from '@/core/session/auth';
import { Database } from '@/core/store/database';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { dayjs } from '@/utils/date-provider';
import { inProgress, MWStore } from '../mw-store';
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
  readonly opened: [string | string[], object?][] = [];
  /** The dialogs opened. */
  readonly dialogs: object[] = [];
  /** What was uploaded, by its key. */
  readonly objects: [string, unknown][] = [];
  /** Fails the upload of a medium. */
  uploadFailure: (medium: unknown) => unknown = () => undefined;
  store!: RodeDuvoruv;

  async setUp(...providers: Provider[]): Promise<void> {
    await this.start(providers);
    await this.store.clear();
  }

  /** The client has been told that the pro is on the way. */
  startJob(job: WorkflowJob): Promise<void> {
    return this.store.saveAll(inProgress(job));
  }

  /** The pro has gone inside. */
  async startWork(job: WorkflowJob): Promise<void> {
    await this.store.saveAll({ ...inProgress(job), route: 'arrived-at-job' });
    await TestBed.inject(MWStore).createSyncData(job);
  }

  /** Ends the application as an empty battery would, and starts it again. */
  async restart(): Promise<void> {
    Object.assign(this.store, { database: new Database() });
    TestBed.resetTestingModule();
    await this.start([]);
  }

  private async start(providers: Provider[]): Promise<void> {
    const { server } = this;
    // The pending promises of an application that has ended never settle.
    const living = <Args extends unknown[], T>(work: (...args: Args) => Promise<T>) => {
      return async (...args: Args): Promise<T> => {
        const result = await work(...args).finally(() => this.store !== store && new Promise(() => {}));
        return result;
      };
    };
    const upload = living(async (medium: unknown, key: string) => {
      const failure = this.online ? this.uploadFailure(medium) : new ConnectionError();
      if (failure) throw failure;
      this.objects.push([key, medium]);
      // The uploader gives each object a name of its own.
      const name = `object-${this.objects.length}`;
      return { Location: `https://objects/${key.replace(/[^/]+(?=[.]\w+$)/, name)}` };
    });
    const open = async (screen: string | string[], params?: object) => !!this.opened.push([screen, params]);
    const modal = async (dialog: object) => {
      this.dialogs.push(dialog);
      return { dismiss: async () => true, onDidDismiss: () => new Promise(() => {}) };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: AppState, useValue: { isOnline: async () => this.online } },
        {
          provide: Auth,
          useValue: { isAuthenticated: () => this.signedIn, isSignedOut: () => !this.signedIn },
        },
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
          useValue: { uuid: async () => 'device', isNativeMobile: () => false, isMobileWeb: () => false },
        },
        { provide: HttpClient, useValue: { ...server, post: living(server.post) } },
        { provide: Location, useValue: { get: async () => this.position, ask: async () => {} } },
        { provide: Overlays, useValue: { modal, toast: async () => ({}) } },
        ...providers,
      ],
    });
    const store = (this.store = TestBed.inject(RodeDuvoruv));
    await store.init();
  }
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
