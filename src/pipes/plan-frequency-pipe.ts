/*
 * Puts a plan's frequency key into words, through an exported table that other code can also read
 * directly.
 */
import { Pipe, type PipeTransform } from '@angular/core';

export const PlanFrequencyLabels: Record<string, string> = {
  every_week: 'every week',
  every_other_week: 'every other week',
  twice_a_week: '2x per week',
  thrice_a_week: '3x per week',
  every_four_weeks: 'every four weeks',
  once: 'one time',
};

/**
 * 'once' gives "one time"; a missing or unknown key gives empty text instead of failing.
 */
export const planFrequency = (key: string | null | undefined): string => PlanFrequencyLabels[key ?? ''] ?? '';

@Pipe({ name: 'planFrequency' })
export class PlanFrequencyPipe implements PipeTransform {
  readonly transform = planFrequency;
}
