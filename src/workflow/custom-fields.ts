import { FormControl, FormRecord, Validators } from '@angular/forms';
import type { TaskOption } from '@/api/to-do-list';

/** A custom field of a task; once the list is open, with its values as the kit's lists take them. */
export interface CustomField extends TaskOption {
  items?: { value: string; viewValue: string }[];
}

/** One control a field, named by the field's id; each box to tick has its own, named by id and value. */
export type CustomFieldForm = FormRecord<FormControl<unknown>>;

/** The fields in a list of the server's, which may have gaps or be none. */
export const fieldsIn = (options: unknown): TaskOption[] =>
  Array.isArray(options) ? options.filter(Boolean) : [];

/** What the server has as the answer to a field, nothing where that says nothing. */
export const answerText = (field: TaskOption): string => textsIn(field).join(', ');

/** The same of a field for photos: their addresses. */
export const photoAddressesIn = (field: TaskOption): string[] =>
  textsIn(field).filter((text) => /https?:\/\//.test(text));

/** Answers are plain, name a photo as an object, or list either. What has another form is no answer. */
function textsIn({ json_value, value }: TaskOption): string[] {
  const texts = [json_value ?? value].flat().map((answer) => {
    const text = (answer as { url?: unknown } | null | undefined)?.url ?? answer;
    return typeof text === 'string' || typeof text === 'number' ? `${text}` : '';
  });
  return texts.filter(Boolean);
}

export function withItems(field: CustomField): CustomField {
  return { ...field, items: (field.allowed_values ?? []).map((value) => ({ value, viewValue: value })) };
}

export function buildCustomFieldForm(fields: CustomField[]): CustomFieldForm {
  const form: CustomFieldForm = new FormRecord({});
  for (const field of fields) {
    const required = field.required ? Validators.required : null;
    if (!hasBoxes(field)) form.addControl(`${field.id}`, new FormControl<unknown>('', required));
    else boxes(field).forEach(([name]) => form.addControl(name, new FormControl<unknown>(false)));
  }
  return form;
}

/** The answer as it is stored and sent. */
export function readCustomField(form: CustomFieldForm, field: CustomField): unknown {
  if (!hasBoxes(field)) return form.controls[field.id].value;
  const ticked = boxes(field).filter(([name]) => form.controls[name].value);
  return ticked.map(([, value]) => value).join(', ');
}

export function fillCustomField(form: CustomFieldForm, field: CustomField, answer: unknown): void {
  if (answer === undefined || answer === null || answer === '') return;
  if (!hasBoxes(field)) return form.controls[field.id].setValue(answer);
  // Not split: a value may hold a comma itself.
  const ticked = `, ${answer}, `;
  boxes(field).forEach(([name, value]) => form.controls[name].setValue(ticked.includes(`, ${value}, `)));
}

const hasBoxes = ({ name }: CustomField) => name === 'Checkbox(es)';

const boxes = ({ id, allowed_values }: CustomField) =>
  (allowed_values ?? []).map((value) => [`${id}-${value}`, value]);
