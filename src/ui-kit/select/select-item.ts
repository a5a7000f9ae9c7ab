/** One choice of a select, a filter or a radio list. */
export interface SelectItem<V extends string | number | boolean = string | number | boolean> {
  value: V;
  viewValue: string;
  /** Path of an image, which only the select shows. */
  icon?: string;
}
