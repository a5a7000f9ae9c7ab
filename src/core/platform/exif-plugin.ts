import { Capacitor, registerPlugin } from '@capacitor/core';

interface ExifPlugin {
  getCoordinates(options: { path: string }): Promise<{ latitude?: number; longitude?: number }>;
}

// A phone build brings the plugin along; nothing else can read the position out of a phone's video.
const NAME = 'Exif';
const plugin = registerPlugin<ExifPlugin>(NAME);

/** Where a medium on the phone was taken, when its file tells. */
export async function readCoordinates(path: string): Promise<{ latitude?: number; longitude?: number }> {
  if (!Capacitor.isPluginAvailable(NAME)) return {};
  const { latitude, longitude } = await plugin.getCoordinates({ path });
  return { latitude, longitude };
}
