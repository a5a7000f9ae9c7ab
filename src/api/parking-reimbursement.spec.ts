import { TestBed } from '@angular/core/testing';
import { AppState } from '@/core/bus/app-state';
import { ParkingReimbursement } from './parking-reimbursement';

it.each([
  ['null', 'null', 200],
  ['nothing', '', 200],
  ['a 404', '{"code":404,"message":"ActiveRecord::RecordNotFound"}', 404],
  ['a 404 without a word', '', 404],
])('finds no request where the server answers with %s', async (_, body, status) => {
  vi.stubGlobal('fetch', async () => new Response(body, { status }));
  TestBed.configureTestingModule({
    providers: [{ provide: AppState, useValue: { isOnline: async () => true } }],
  });
  expect(await TestBed.inject(ParkingReimbursement).getRequests(7)).toEqual({});
});
