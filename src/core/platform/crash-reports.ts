import { Capacitor, registerPlugin } from '@capacitor/core';

interface CrashReportsPlugin {
  setEnabled(options: { enabled: boolean }): Promise<void>;
  didCrashOnPreviousExecution(): Promise<{ crashed: boolean }>;
}

// The plugin of "@capacitor-firebase/crashlytics", which a phone build may bring along.
const NAME = 'FirebaseCrashlytics';
const plugin = registerPlugin<CrashReportsPlugin>(NAME);

/** Turns the phone's crash reports on and tells whether the application crashed when it last ran. */
export async function startCrashReports(): Promise<boolean> {
  if (!Capacitor.isPluginAvailable(NAME)) return false;
  await plugin.setEnabled({ enabled: true });
  return (await plugin.didCrashOnPreviousExecution()).crashed;
}
