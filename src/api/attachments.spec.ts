import { TestBed } from '@angular/core/testing';
import { Aws } from '@/core/media/aws';
import { FilePicker } from '@/core/media/file-picker';
import { Attachments } from './attachments';

describe('Attachments', () => {
  const pickFile = vi.fn();
  // Puts the key into the location, which lets a test see that both belong to one upload.
  const uploadFileToS3 = vi.fn(async (_data: string, key: string) => ({ Location: `https://media/${key}` }));

  const pick = (filename: string, format: string) => {
    pickFile.mockResolvedValue({ filename, format, dataUrl: 'data:' });
    TestBed.configureTestingModule({
      providers: [
        { provide: FilePicker, useValue: { pickFile } },
        { provide: Aws, useValue: { uploadFileToS3 } },
      ],
    });
    return TestBed.inject(Attachments).uploadPickedPhoto('message');
  };

  it('uploads a photo under a key of its own', async () => {
    const photo = await pick('sink.png', 'image/png');
    // The middle part is the generated id, different for each upload.
    expect(photo.key).toMatch(/^message\/[\w-]+\/sink\.png$/);
    expect(photo.location).toBe(`https://media/${photo.key}`);
  });

  it('uploads nothing else', async () => {
    // The mock is shared, so the call from the test before would still count.
    uploadFileToS3.mockClear();
    await expect(pick('terms.pdf', 'application/pdf')).rejects.toThrow('Please upload a PNG or JPEG file.');
    expect(uploadFileToS3).not.toHaveBeenCalled();
  });
});
