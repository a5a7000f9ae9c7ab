/** The bytes of a data URL or of bare base64 text; throws when it is neither. */
export function base64ToBlob(text: string, type: string): Blob {
  const binary = atob(text.slice(text.indexOf(',') + 1));
  const bytes = new Uint8Array(binary.length);
  // The shorter `fetch` and `Uint8Array.from` block the page for half a second with a photo.
  for (let index = 0; index < binary.length; index++) bytes[index] = binary.charCodeAt(index);
  return new Blob([bytes], { type });
}

export function blobToBase64(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}

/** Draws an image at a size and gives it as a data URL; encoding doesn't hold up the page. */
export async function encodeImage(
  image: CanvasImageSource,
  width: number,
  height: number,
  type: string,
  quality?: number,
): Promise<string> {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height);
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality));
  if (!blob) throw new Error('The image could not be encoded');
  return blobToBase64(blob);
}

/** An image from the web as PNG data URL; fails when its host doesn't let other pages read it. */
export async function loadImg(address: string): Promise<string> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = address;
  await image.decode();
  return encodeImage(image, image.naturalWidth, image.naturalHeight, 'image/png');
}
