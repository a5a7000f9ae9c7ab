import { AppConfig } from '@/core/app-config';

interface Pixel {
  (...command: string[]): void;
  queue: string[][];
  /** Set by the advertising network's script once it has loaded; until then commands are queued. */
  callMethod?: (...command: string[]) => void;
  push?: Pixel;
  loaded?: boolean;
  version?: string;
}

/** Reports the start of the application to the advertising network. */
export function addPixel(): void {
  const send = (...command: string[]) =>
    pixel.callMethod ? pixel.callMethod(...command) : void pixel.queue.push(command);
  const pixel: Pixel = Object.assign(send, { queue: [], loaded: true, version: '2.0' });
  pixel.push = pixel;
  Object.assign(window, { fbq: pixel, _fbq: pixel });

  const script = document.createElement('script');
  script.async = true;
  script.src = AppConfig.PIXEL_SCRIPT_URL;
  document.head.append(script);

  pixel('init', AppConfig.FACEBOOK_PIXEL_ID);
  pixel('track', 'PageView');
}
