import type { Page } from 'playwright-core';

/** A card of the to-do list as the pro sees it; photos go by their colour. */
export interface Card {
  done?: boolean;
  answer: string;
  photos: string[];
}

/** All cards of the list on screen, by their headings. */
export async function readCards(page: Page): Promise<Record<string, Card>> {
  return page.evaluate(async () => {
    const colourOf = async (photo: HTMLImageElement) => {
      // Fails for one that is just replaced.
      if (await photo.decode().catch(() => true)) return 'none';
      const canvas = new OffscreenCanvas(1, 1).getContext('2d')!;
      canvas.drawImage(photo, 0, 0, 1, 1);
      return canvas.getImageData(0, 0, 1, 1).data.slice(0, 3).join();
    };
    const screen = '.ion-page:not(.ion-page-hidden) dero-to-dos';
    const cards = document.querySelectorAll<HTMLElement>(`:is(${screen}) :is(task-card, dero-before-after)`);
    const read = [...cards].map(async (card) => {
      const marks = card.querySelectorAll<HTMLInputElement>('performance-choice input');
      const text = card.querySelector<HTMLInputElement>('textarea, input.mat-mdc-input-element');
      const chosen = card.querySelectorAll('.mat-mdc-radio-checked, .mat-mdc-checkbox-checked');
      const photos = [...card.querySelectorAll<HTMLImageElement>('.file-image-preview')].map(colourOf);
      return [
        card.querySelector('.body-text')!.textContent,
        {
          done: marks[1]?.checked,
          answer: text ? text.value : [...chosen].map((choice) => choice.textContent.trim()).join(', '),
          photos: await Promise.all(photos),
        },
      ];
    });
    return Object.fromEntries(await Promise.all(read));
  });
}

/** The colours of photos in the object store. */
export function coloursAt(page: Page, addresses: string[]): Promise<string[]> {
  return page.evaluate(
    (addresses) =>
      Promise.all(
        addresses.map(async (address) => {
          const photo = await createImageBitmap(await (await fetch(address)).blob());
          const canvas = new OffscreenCanvas(1, 1).getContext('2d')!;
          canvas.drawImage(photo, 0, 0, 1, 1);
          return canvas.getImageData(0, 0, 1, 1).data.slice(0, 3).join();
        }),
      ),
    addresses,
  );
}
