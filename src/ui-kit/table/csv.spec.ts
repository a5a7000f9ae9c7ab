/*
 * Pins the exact text of toCsv: inner quotes doubled, zero kept as a bare number, and no line
 * break after a header without rows.
 */
import { toCsv } from './csv';

it('writes texts quoted, numbers bare and missing cells empty', () => {
  const rows = [
    { name: { value: 'Ana "Annie" Ruiz, <b>pro</b>' }, jobs: { value: 0 }, 'last-column': {} },
    { name: { value: null }, jobs: { value: 12.5 } },
  ];
  expect(toCsv(['Select', 'name', 'jobs', 'last-column'], rows)).toBe(
    'Select,name,jobs,last-column\r\n"","Ana ""Annie"" Ruiz, <b>pro</b>",0,""\r\n"","",12.5,""',
  );
  expect(toCsv(['name'], [])).toBe('name');
});
