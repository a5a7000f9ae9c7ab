import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Location } from '@/core/place/location';
import { LocalSettings } from '@/core/store/local-settings';
import { fakeStore } from '@/testing/fake-store';
import { SharedLinksProvider, type SharedJobMoment } from './shared-links-provider';

describe('SharedLinksProvider', () => {
  it("collects a shared job's moments", async () => {
    // Fixes the clock so that the date and time expected below are exact; the last line of the
    // test puts the real clock back.
    vi.setSystemTime('2024-05-10T23:04:05+00:00');
    // The fake store writes into this object, so the test can read saved values directly.
    const stored: Record<string, unknown> = {};
    const set = vi.fn();
    // Without location permission a moment is still recorded, with zero coordinates and the error
    // text.
    const nowhere = { latitude: 0, longitude: 0, error: 'Location permission not granted' };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: {} },
        { provide: CustomNavController, useValue: {} },
        { provide: Location, useValue: { get: async () => nowhere } },
        { provide: LocalSettings, useValue: { set } },
        fakeStore(stored),
      ],
    });
    const links = TestBed.inject(SharedLinksProvider);

    await links.addSharedJobMoment('u1', [], 'on_the_way', 'Notified Client they were on the way');
    const first = stored['sharedJob/u1/moments'] as SharedJobMoment[];
    // The list stored so far has to be passed in, since the method appends to its argument and
    // doesn't read the store.
    await links.addSharedJobMoment('u1', first, 'start', 'Started job');

    expect(stored['sharedJob/u1/moments']).toEqual([
      ...first,
      {
        date: '2024-05-10',
        time: '23:04:05',
        latitude: 0,
        longitude: 0,
        moment: 'start',
        description: 'Started job',
        source: 'shared_job/u1',
        momment_uuid: expect.stringMatching(/^[0-9a-f-]{36}$/),
        location_error_message: 'Location permission not granted',
      },
    ]);
    // The setting holds just the name of the newest moment, so "start" follows "on_the_way".
    expect(set).toHaveBeenLastCalledWith('sharedJob/u1/last-moment', 'start');
    vi.useRealTimers();
  });
});
