/*
 * Runs the parking request lookup through the real HTTP client on a stubbed fetch, online and then
 * offline.
 */
import { TestBed } from '@angular/core/testing';
import { AppState } from '@/core/bus/app-state';
import { ParkingReimbursement } from './parking-reimbursement';

it.each([
  ['null', 'null', 200],
  ['nothing', '', 200],
  ['a 404', '{"code":404,"message":"ActiveRecord::RecordNotFound"}', 404],
  ['a 404 without a code', '{"status":404,"error":"Not Found"}', 404],
  ['a 404 without a word', '', 404],
])('finds no request where the server answers with %s, also offline', async (_, body, status) => {
  // Each call needs a new Response, since a body can be read only once.
  vi.stubGlobal('fetch', async () => new Response(body, { status }));
  // The stub reads this variable when asked, so changing it later takes the same service offline.
  let isOnline = true;
  TestBed.configureTestingModule({
    providers: [{ provide: AppState, useValue: { isOnline: async () => isOnline } }],
  });
  const parking = TestBed.inject(ParkingReimbursement);
  expect(await parking.getRequests(7)).toEqual({});
  isOnline = false;
  expect(await parking.getRequests(7)).toEqual({});
});
