import { Pipe, type PipeTransform } from '@angular/core';

/** How many items have the field set or, with `all`, whether every one has. */
@Pipe({ name: 'takenPhotos' })
export class TakenPhotosPipe implements PipeTransform {
  transform<T>(items: T[], field: keyof T, all?: false): number;
  transform<T>(items: T[], field: keyof T, all: true): boolean;
  transform<T>(items: T[], field: keyof T, all = false): number | boolean {
    const taken = items.filter((item) => item[field]).length;
    return all ? taken === items.length : taken;
  }
}
