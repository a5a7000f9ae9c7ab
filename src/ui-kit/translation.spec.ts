/*
 * Checks the translator against a stubbed fetch. The first call of "of" starts a request and
 * returns undefined; later calls return the result, so the tests call it again after the answer.
 */
import { AppConfig } from '@/core/app-config';
import { Translation } from './translation';

describe('Translation', () => {
  const request = vi.fn();

  // mockReset also drops answers and calls left by the test before.
  beforeEach(() => {
    vi.stubGlobal('fetch', request.mockReset());
    vi.spyOn(AppConfig, 'TRANSLATION_URL', 'get').mockReturnValue('https://translation.example.com');
  });
  afterEach(() => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  // The language is faked before the instance is made, so it holds whenever the translator reads
  // it.
  const inLanguage = (language: string) => {
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(language);
    return new Translation();
  };
  const answer = (translatedText: string) => ({
    json: () => Promise.resolve({ data: { translations: [{ translatedText }] } }),
  });

  it('never translates English', () => {
    expect(inLanguage('en-GB').of('Save Time')).toBe('Save Time');
    expect(request).not.toHaveBeenCalled();
  });

  // The ampersand travels as "Plusss" and comes back in the form the text had, plain or as an
  // entity.
  it.each(['&', '&amp;'])('asks once for each text and keeps its "%s"', async (ampersand) => {
    request.mockResolvedValue(answer('Tiempo Plusss dinero'));
    const translation = inLanguage('es-MX');
    const text = `Time ${ampersand} Money`;
    expect(translation.of(text)).toBeUndefined();
    await vi.waitFor(() => expect(translation.of(text)).toBe(`Tiempo ${ampersand} dinero`));
    // The polling above called "of" repeatedly, yet one request went out.
    expect(request).toHaveBeenCalledOnce();
    expect(JSON.parse(request.mock.calls[0][1].body)).toMatchObject({ q: 'Time Plusss Money', target: 'es' });
  });

  it('shows the text itself after a failure and asks again later', async () => {
    vi.useFakeTimers();
    request.mockRejectedValueOnce(new Error('offline')).mockResolvedValue(answer('Ahorrar'));
    const translation = inLanguage('es');
    translation.of('Save');
    // Advancing by 0 lets the pending promises settle without moving the clock.
    await vi.advanceTimersByTimeAsync(0);
    expect(translation.of('Save')).toBe('Save');
    // Once this time has passed, the next call sends a new request, which takes the second mocked
    // answer.
    await vi.advanceTimersByTimeAsync(AppConfig.TRANSLATION_TIMEOUT);
    translation.of('Save');
    await vi.advanceTimersByTimeAsync(0);
    expect(translation.of('Save')).toBe('Ahorrar');
    vi.useRealTimers();
  });
});
