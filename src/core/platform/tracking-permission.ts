import { Capacitor, registerPlugin } from '@capacitor/core';

// The plugin of "capacitor-plugin-app-tracking-transparency", which an iPhone build may bring along.
const NAME = 'AppTrackingTransparency';
const plugin = registerPlugin<{ requestPermission(): Promise<unknown> }>(NAME);

/** Shows the system's own question whether the application may track the pro; only iPhones have one. */
export async function askTrackingPermission(): Promise<void> {
  if (Capacitor.getPlatform() === 'ios' && Capacitor.isPluginAvailable(NAME))
    await plugin.requestPermission();
}
