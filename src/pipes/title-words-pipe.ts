import { Pipe, type PipeTransform } from '@angular/core';

/** A name with the first letter of each word raised and the others as they are: "Maria-Rosalinda". */
export const titleWords = (name: string | null | undefined): string =>
  (name ?? '').replace(/(^|\s)\S/g, (start) => start.toLocaleUpperCase());

@Pipe({ name: 'titleWords' })
export class TitleWordsPipe implements PipeTransform {
  readonly transform = titleWords;
}
