/*
 * Drives the upload component through its file field, with the real media picker behind it and
 * only the notices replaced by a mock. A test chooses files by type and then checks which of three
 * ways out was taken: photos handed over, a notice shown or an error emitted.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { CommonUtils } from '@/core/loading/common-utils';
import { FileUploadComponent } from './file-upload-component';

describe('FileUploadComponent', () => {
  const showInfo = vi.fn();
  const added = vi.fn();
  const failed = vi.fn();
  let fixture: ComponentFixture<FileUploadComponent>;

  beforeEach(async () => {
    // The mocks are shared by all tests, so calls from an earlier one would be counted again.
    vi.clearAllMocks();
    TestBed.configureTestingModule({ providers: [{ provide: CommonUtils, useValue: { showInfo } }] });
    fixture = TestBed.createComponent(FileUploadComponent);
    fixture.componentInstance.addedImagesChange.subscribe(added);
    fixture.componentInstance.onError.subscribe(failed);
    await fixture.whenStable();
  });

  const choose = (...types: string[]) => {
    const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
    const files = types.map((type) => new File([type], 'medium', { type }));
    // Script can't fill a file field with a plain array, so the element gets a property of its own
    // that hides the built-in one. Each file contains its own type as text, which is why the
    // expected URLs encode the type.
    Object.defineProperty(field, 'files', { value: files, configurable: true });
    field.dispatchEvent(new Event('change'));
  };

  it('hands over photos together, in their order', async () => {
    choose('image/png', 'image/jpeg');
    await vi.waitFor(() => expect(added).toHaveBeenCalled());
    // One call with one argument, an array of two photos: two separate emissions would fail.
    expect(added.mock.calls).toMatchObject([
      [
        [
          { mediaType: 'photo', url: `data:image/png;base64,${btoa('image/png')}`, exif: null },
          { mediaType: 'photo', url: `data:image/jpeg;base64,${btoa('image/jpeg')}` },
        ],
      ],
    ]);
  });

  // '*' contains neither "image" nor "video", so the component's own type check is skipped and the
  // picker refuses the files as photos.
  it.each([
    ['image/*', /image\/jpeg, image\/jpg, image\/png/, undefined],
    ['video/*', undefined, 'Please upload a video file'],
    ['*', undefined, 'Please upload an image file'],
  ])('takes nothing when one file is not %s', async (accept, notice, failure) => {
    fixture.componentRef.setInput('accept', accept);
    choose(accept.replace('*', 'png'), 'text/plain');
    await vi.waitFor(() => expect(notice ? showInfo : failed).toHaveBeenCalledOnce());
    expect(showInfo.mock.calls[0]?.[0]).toEqual(notice && expect.stringMatching(notice));
    expect(failed.mock.calls[0]?.[0].message).toBe(failure);
    expect(added).not.toHaveBeenCalled();
  });
});
