/*
 * Checks how a list of certification items becomes the two flags of what a pro may do. Each case
 * configures the injector, builds the record from its own list and compares only the flags.
 */
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '../gateway/http-client';
import { RequestCache } from '../store/request-cache';
import { Certification } from './certification';

describe('Certification', () => {
  // Empty objects do for both dependencies, as buildCertificationData() calls neither.
  const certification = () => {
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: {} },
        { provide: RequestCache, useValue: {} },
      ],
    });
    return TestBed.inject(Certification);
  };
  const items = (ids: number[], state = 'complete') =>
    ids.map((id) => ({ ruzurozoro_certification_type_id: id, state }));
  // Counted from 1, these are email_validation, phone_verification, profile and max_drive_time.
  const ownClients = [1, 3, 6, 8];

  it.each([
    ['own clients only', items(ownClients), true, false],
    ['all but going live, without the community', items([...ownClients, 2, 4, 5, 9, 10]), true, true],
    ['everything', items([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]), true, false],
    ['a pending telephone', [...items([1, 6, 8]), ...items([3], 'pending')], false, false],
    ['an unknown step', items([12]), false, false],
  ])('derives what the pro may do: %s', (_, list, existing_clients, all_steps_except_go_live) => {
    // Id 12 looks up SLUGS[11], which is undefined, so that item is skipped.
    expect(certification().buildCertificationData(list)).toMatchObject({
      existing_clients,
      all_steps_except_go_live,
    });
  });
});
