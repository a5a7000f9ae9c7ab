import Fuse, { type FuseIndex, type IFuseOptions } from 'fuse.js';

const DEFAULT_THRESHOLD = 0.4;

/** A searcher over the list that forgives misspelt words. */
export const createFuseSearch = <T>(list: readonly T[], options: IFuseOptions<T>, index?: FuseIndex<T>) =>
  new Fuse(list, { threshold: DEFAULT_THRESHOLD, ...options }, index);
