/*
 * Runs the recorder against a fake `MediaRecorder`, a stubbed camera and a dialog that closes on
 * command, and counts how often the camera's track is stopped. The camera has to go off when the
 * dialog closes, when the video element has left the page and when the time limit ends a
 * recording. Fake timers let the four minutes pass at once.
 */
import { TestBed } from '@angular/core/testing';
import { Overlays } from '../navigation/overlays';
import { HtmlVideoRecorder } from './html-video-recorder';

/**
 * Stopping hands over a single one-byte chunk and then calls `onstop` synchronously, so the tests
 * can read the signals right after a stop.
 */
class FakeRecorder {
  static readonly isTypeSupported = () => true;
  state = 'inactive';
  ondataavailable = (_event: { data: Blob }) => {};
  onstop = () => {};
  start = () => (this.state = 'recording');
  stop = () => {
    this.state = 'inactive';
    this.ondataavailable({ data: new Blob(['x']) });
    this.onstop();
  };
}

describe('HtmlVideoRecorder', () => {
  const turnOff = vi.fn();
  const getUserMedia = vi.fn();
  let close: () => void;
  let recorder: HtmlVideoRecorder;
  const video = document.createElement('video');

  // Loading the dialog takes seconds on a busy machine.
  beforeAll(() => import('@/components/on-site/video-recorder/video-recorder-modal-component'), 60000);

  beforeEach(() => {
    vi.useFakeTimers();
    vi.resetAllMocks();
    getUserMedia.mockImplementation(async () => ({ getTracks: () => [{ stop: turnOff }] }));
    vi.stubGlobal('MediaRecorder', FakeRecorder);
    vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } });
    const closed = new Promise<object>((resolve) => (close = () => resolve({})));
    const overlays = { modal: async () => ({ onDidDismiss: () => closed }) };
    TestBed.configureTestingModule({ providers: [{ provide: Overlays, useValue: overlays }] });
    recorder = TestBed.inject(HtmlVideoRecorder);
    // Recording starts only with a connected element. The second test removes this shared one, so
    // it is put back before each test.
    document.body.append(video);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it('turns the camera off when the pro closes the recorder while recording', async () => {
    const result = recorder.openVideoRecorderModal();
    await recorder.recordVideo(video);
    expect(recorder.isRecording()).toBe(true);
    close();
    expect(await result).toBeUndefined();
    expect(turnOff).toHaveBeenCalledOnce();
    expect(recorder.isRecording()).toBe(false);
  });

  it('turns the camera off when it answers after the recorder was closed', async () => {
    video.remove();
    await recorder.recordVideo(video);
    expect(turnOff).toHaveBeenCalledOnce();
    expect(recorder.isRecording()).toBe(false);
  });

  it('ends each recording after four minutes of its own', async () => {
    await recorder.recordVideo(video);
    vi.advanceTimersByTime(200000);
    recorder.stopVideoRecording();
    await recorder.recordVideo(video);
    // The first recording used up 200000 ms. Were its timer to end the second one, that would
    // happen after 40000 ms; 239999 + 1 reaches the second one's own 240000.
    vi.advanceTimersByTime(239999);
    expect(recorder.isRecording()).toBe(true);
    vi.advanceTimersByTime(1);
    expect(recorder.isRecording()).toBe(false);
    expect(recorder.videoBlob()?.size).toBe(1);
    expect(turnOff).toHaveBeenCalledTimes(2);
  });
});
