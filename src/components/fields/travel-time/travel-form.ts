import { FormControl, FormGroup, Validators } from '@angular/forms';

export type TravelMode = 'car' | 'walk';

/** How the pro travels, and for how many minutes. The server takes the minutes as a string. */
export const travelForm = () =>
  new FormGroup({
    mode: new FormControl<TravelMode | null>(null, Validators.required),
    time: new FormControl('', { nonNullable: true, validators: Validators.required }),
  });

export type TravelForm = ReturnType<typeof travelForm>;

/** The server keeps no travel mode: fewer than 10 minutes are a walk. */
export const isWalkingTime = (minutes: number | null | undefined): boolean => !!minutes && minutes < 10;
