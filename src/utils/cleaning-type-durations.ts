const cleaningTypes: Record<string, number> = {
  dero: 1,
  razer: 2.5,
  rorud: 4,
  half_rorud: 4,
  turnover_dero: 1,
  turnover_razer: 2.5,
  zida_ze: 4,
};

/** The length of a service type in hours. */
export const getCleaningDuration = (type: string | null | undefined): number | undefined =>
  cleaningTypes[type ?? ''];
