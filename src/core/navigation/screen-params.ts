/**
 * What each screen can be handed, by route. Every `<area>.routes.ts` adds those of its screens; a route with a
 * path parameter is a pattern, such as [route: `past-job/${string}`]. The browser's history keeps a copy, so
 * the values are plain data.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface ScreenParams {}

/** A route path, or its segments where one holds free text. */
export type Destination = string | readonly string[];

/** A route that is only known at run time, or one that declares no parameters, takes none. */
export type ParamsOf<To> = To extends readonly [infer First extends string, ...string[]]
  ? ParamsOf<`${First}/${string}`>
  : To extends keyof ScreenParams
    ? ScreenParams[To]
    : undefined;

/** The arguments after the route: the parameters may be left out only when all of them are optional. */
export type HandOver<To, Rest extends unknown[] = []> = [ParamsOf<To>] extends [undefined]
  ? [params?: undefined, ...Rest]
  : object extends ParamsOf<To>
    ? [params?: ParamsOf<To>, ...Rest]
    : [params: ParamsOf<To>, ...Rest];
