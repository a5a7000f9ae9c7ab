import { Pipe, type PipeTransform } from '@angular/core';
import { initial } from '@/utils/texts';

/** "Ana Maria Lopez" as "Ana L."; with `initialOnly` a last name as "L.". */
export function abbrLastName(name: string | null | undefined, initialOnly = false): string {
  if (!name) {
    return '';
  }
  if (initialOnly) {
    return initial(name);
  }
  const words = name.trim().split(/\s+/);
  return words.length > 1 ? `${words[0]} ${words.at(-1)?.charAt(0)}.` : words[0];
}

@Pipe({ name: 'abbrLastName' })
export class DeroAbbreviateLastName implements PipeTransform {
  readonly transform = abbrLastName;
}
