import type { TableCell, TableRow } from './table-row';

/** The displayed columns of all rows, with their keys in the first line. */
export function toCsv(columns: string[], rows: TableRow[]): string {
  const lines = rows.map((row) => columns.map((column) => quote((row[column] as TableCell)?.value)));
  return [columns, ...lines].map((line) => line.join(',')).join('\r\n');
}

function quote(value: TableCell['value']): string {
  return typeof value === 'number' ? String(value) : `"${(value ?? '').replaceAll('"', '""')}"`;
}
