/*
 * Tests uploads, picture metadata, resizing, cached photo notes and the file chooser through
 * Angular's injector, with the browser's edges replaced. `send` stands in for `fetch`, so the
 * tests read the outgoing requests from its calls and choose the answers. The stubbed device is a
 * browser at latitude and longitude 0, and `completing` is what the stubbed store answers to every
 * read.
 */
import { TestBed } from '@angular/core/testing';
import { DeviceInfoProvider } from '../gateway/device-info-provider';
import { ConnectionError, TimeoutError } from '../gateway/failure';
import { CommonUtils } from '../loading/common-utils';
import { Location } from '../place/location';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { Aws } from './aws';
import { Camera } from './camera';
import { FilePicker } from './file-picker';
import { blobToBase64 } from './image-encoder';
import { PhotosCache } from './photos-cache';

const LOCAL = `${location.origin}/media/local/`;

describe('media', () => {
  const send = vi.fn<(request: Request) => Promise<Response>>();
  let completing = false;

  beforeEach(() => {
    vi.clearAllMocks();
    completing = false;
    // Clearing the mocks forgets their calls but not a set answer, so this also replaces the
    // never-ending request of the time limit test. Each call gets a new response, since a body can
    // be read only once.
    send.mockImplementation(async () => new Response(''));
    vi.stubGlobal('fetch', send);
    TestBed.configureTestingModule({
      providers: [
        { provide: CommonUtils, useValue: {} },
        { provide: DeviceInfoProvider, useValue: { isNativeMobile: () => false } },
        { provide: Location, useValue: { get: async () => ({ latitude: 0, longitude: 0 }) } },
        { provide: RodeDuvoruv, useValue: { retrieve: async () => completing } },
      ],
    });
  });

  afterEach(() => vi.unstubAllGlobals());

  describe('Aws', () => {
    it('stores under the prefix, with an address that leads there', async () => {
      // The key keeps its characters, while the address has "%", "#" and "?" encoded as %25, %23
      // and %3F. A bare "#" or "?" would end the path there, and the address would lead to another
      // object.
      const result = await TestBed.inject(Aws).uploadImageToS3(btoa('x'), 'message/1/50% #1?.png');
      expect(result).toEqual({
        Bucket: 'media',
        Key: 'local/message/1/50% #1?.png',
        Location: `${LOCAL}message/1/50%25 %231%3F.png`,
      });
      const [{ method, url, headers }] = send.mock.calls[0];
      expect([method, url]).toEqual(['PUT', new URL(result.Location).href]);
      expect(headers.get('content-type')).toBe('image/jpeg');
      // The device's latitude of 0 is a real place and must not be dropped as a falsy value.
      expect(headers.get('x-amz-meta-latitude')).toBe('0');
      expect(headers.get('authorization')).toContain('x-amz-meta-timezone');
    });

    // URL parsing resolves dot segments: "a/../../../b" under /media/local/ would become /b,
    // outside the prefix, and "./a" would end up under another key than the one asked for.
    it.each(['a/../../../b', './a', 'a/..'])('sends nothing under the key "%s"', async (key) => {
      await expect(TestBed.inject(Aws).uploadVideoToS3(btoa('x'), key)).rejects.toThrow();
      expect(send).not.toHaveBeenCalled();
    });

    it.each([
      [false, 30_000],
      [true, 300_000],
    ])(
      'gives up what neither ends nor heeds its signal; while a job is completed (%s) after %i ms',
      async (isCompleting, time) => {
        completing = isCompleting;
        send.mockReturnValue(new Promise(() => {}));
        vi.useFakeTimers();
        const failed = vi.fn();
        // The handler is attached at once, so that the rejection during the advance below doesn't
        // count as unhandled.
        void TestBed.inject(Aws).uploadVideoToS3(btoa('x'), 'a').catch(failed);
        await vi.waitFor(() => expect(send).toHaveBeenCalled());
        // Checks one second before and one second after the limit: with 30000 ms, nothing may have
        // failed at 29000, and the failure must be there by 31000.
        await vi.advanceTimersByTimeAsync(time - 1000);
        expect(failed).not.toHaveBeenCalled();
        await vi.advanceTimersByTimeAsync(2000);
        expect(failed).toHaveBeenCalledWith(expect.any(TimeoutError));
        vi.useRealTimers();
      },
    );

    it('fails when the object didn’t arrive', async () => {
      const aws = TestBed.inject(Aws);
      const upload = () => aws.uploadFileToS3(btoa('x'), 'a', 'text/plain');
      send.mockRejectedValueOnce(new TypeError('Failed to fetch'));
      await expect(upload()).rejects.toThrow(ConnectionError);
      // `fetch` rejects only when no answer comes. A 403 resolves like a success, so the upload
      // has to look at the status itself.
      send.mockResolvedValueOnce(new Response('<Error/>', { status: 403 }));
      await expect(upload()).rejects.toThrow('Something went wrong.');
    });

    it('gives to-do media a name of their own and skips missing ones', async () => {
      const aws = TestBed.inject(Aws);
      expect(await aws.saveTodoMediaToAws('', 'photo', 'a/b.jpeg')).toBeUndefined();
      expect(send).not.toHaveBeenCalled();
      // Only the last dot of the file name counts: "photo.x.mp4" keeps ".mp4", the dot in the
      // folder "a.b" stays untouched, and "a/photo" gets no ending at all.
      const result = await aws.saveTodoMediaToAws(btoa('x'), 'video', 'a.b/photo.x.mp4');
      expect(result?.Key).toMatch(/^local\/a\.b\/[\da-f-]{36}\.mp4$/);
      expect(aws.uniqueKey('a/photo')).toMatch(/^a\/[\da-f-]{36}$/);
    });

    // The fractions give 37 + 46/60 + 30/3600 = 37.775, with 3000/100 as the 30 seconds; "S" and
    // "W" turn the sign. The empty record falls back to the device's place and to the file's
    // `lastModified`, 5000 ms after the epoch.
    it.each([
      [
        { latitude: 1.5, longitude: 2.5 },
        { latitude: '1.5', longitude: '2.5' },
      ],
      [{ GPSLatitude: '37/1, 46/1, 3000/100' }, { latitude: '37.775' }],
      [
        { GPS: { Latitude: '37, 46, 30', LatitudeRef: 'S', Longitude: 12.5, LongitudeRef: 'W' } },
        { latitude: '-37.775', longitude: '-12.5' },
      ],
      [{ CreateDate: new Date('2024-03-07T17:30:00Z') }, { date: '2024-03-07T17:30:00.000Z' }],
      [{}, { latitude: '0', longitude: '0', date: '1970-01-01T00:00:05.000Z' }],
    ])('describes a picture by what the camera noted: %o', async (exif, expected) => {
      const metadata = await TestBed.inject(Aws).getFileMetadata({ lastModified: 5000 }, exif);
      expect(metadata).toMatchObject(expected);
    });

    it('takes the camera’s clock for the device’s', async () => {
      // The camera's text names no time zone, so the expected offset depends on the machine unless
      // the zone is fixed. The time stays 09:30 with -08:00 added, whereas `CreateDate` above
      // comes out in UTC.
      vi.stubEnv('TZ', 'America/Los_Angeles');
      const exif = { DateTimeOriginal: '2024:03:07 09:30:00' };
      const { date } = await TestBed.inject(Aws).getFileMetadata(undefined, exif);
      expect(date).toBe('2024-03-07T09:30:00.000-08:00');
      vi.unstubAllEnvs();
    });
  });

  describe('Camera', () => {
    // The longer side is brought to 1080 and the other follows: 1080/4000 = 0.27, and 3000 × 0.27
    // = 810. Smaller pictures aren't enlarged.
    it.each([
      [4000, 3000, 1080, 810],
      [3000, 4000, 810, 1080],
      [1000, 800, 1000, 800],
      [2000, 2000, 1080, 1080],
    ])('brings %d × %d to %d × %d', async (width, height, newWidth, newHeight) => {
      const read = vi.fn(async (_blob: Blob) => ({ width, height }));
      // Writes the canvas size into the blob as text, so that the returned data URL tells which
      // size was drawn. It is a `function` because it needs the canvas as `this`.
      const encode = vi.fn(function (this: HTMLCanvasElement, done: BlobCallback, type?: string) {
        done(new Blob([`${this.width}×${this.height}`], { type }));
      });
      vi.stubGlobal('createImageBitmap', read);
      vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({ drawImage: () => {} } as never);
      vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(encode);

      // The letters "heic" may also turn up in the picture itself.
      const picture = 'AAheicAA';
      const small = await TestBed.inject(Camera).resizeImage(`data:image/heic;base64,${picture}`, 'heic');
      const drawn = new Blob([`${newWidth}×${newHeight}`], { type: 'image/jpeg' });
      expect(small).toBe(await blobToBase64(drawn));
      // The decoder must get the picture's own bytes. Replacing "heic" throughout the data URL,
      // not just in its type, would damage them.
      expect(await blobToBase64(read.mock.calls[0][0])).toContain(picture);
    });

    it('leaves alone what isn’t a readable picture', async () => {
      const camera = TestBed.inject(Camera);
      const blob = new Blob();
      expect(await camera.resizeImage(blob)).toBe(blob);
      expect(await camera.resizeImage('AAAA')).toBe('AAAA');
      vi.stubGlobal('createImageBitmap', async () => Promise.reject(new Error()));
      expect(await camera.resizeImage('data:image/png;base64,AAAA')).toBe('data:image/png;base64,AAAA');
    });
  });

  it('gives up photo notes that neither come nor fail', async () => {
    vi.useFakeTimers();
    // `new Image()` needs something constructible, which an arrow function isn't. The object it
    // returns takes the place of the image, and its `decode` never settles.
    vi.stubGlobal('Image', function () {
      return { decode: () => new Promise(() => {}) };
    });
    const loading = TestBed.inject(PhotosCache).loadPhotoNotes([{ id: 1, photo_url: 'a.jpeg' }]);
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();
    expect(await loading).toEqual({});
  });

  describe('FilePicker', () => {
    it('asks anew each time, and fails without a word when the pro changes their mind', async () => {
      const inputs: HTMLInputElement[] = [];
      vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
        inputs.push(this);
      });
      const picker = TestBed.inject(FilePicker);
      // Both choosers are open at once, each with its own input, so cancelling the first must
      // leave the second waiting for its file.
      const [first, second] = [picker.pickFile(), picker.pickFile('.pdf')];
      expect(inputs[0].capture).toBeUndefined();
      inputs[0].dispatchEvent(new Event('cancel'));
      await expect(first).rejects.toMatchObject({ message: '' });

      const file = new File(['x'], 'a.pdf', { type: 'application/pdf' });
      // `files` is an accessor that accepts no plain array, so an own property on this input
      // covers it.
      Object.defineProperty(inputs[1], 'files', { value: [file] });
      inputs[1].dispatchEvent(new Event('change'));
      expect(await second).toEqual({
        dataUrl: `data:application/pdf;base64,${btoa('x')}`,
        format: 'application/pdf',
        filename: 'a.pdf',
      });
      // The inputs have to leave the page after a cancelled choice as well as after a successful
      // one.
      expect(document.querySelector('input')).toBeNull();
    });
  });
});
