/*
 * Checks which stored addresses ClientCreator takes for the one being sent. The fake sender goes
 * straight to the look-up, so addAddress resolves to the matching ids instead of an address.
 */
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { Sender } from '@/core/gateway/sender';
import { ClientCreator } from './client-creator';

describe('ClientCreator', () => {
  // The house number is 350 throughout, so what follows it decides: "W" fits "West", but "E"
  // differs from "O" and 5 from 7.
  it.each([
    ['350 W 5th St', '350 West 5th Street, New York', ['1']],
    ['350 Elm Street', '350 Oak Street', []],
    ['350 5th Avenue', '350 7th Avenue', []],
  ])('looks among addresses with %s for %s', async (stored, sent, found) => {
    // Shared by both sides, so that only the street can tell them apart.
    const rest = { zipcode: '10001', unit: '' };
    const get = async () => [{ id: 1, address: stored, ...rest }];
    const sendOnce = ({ lookUp, content }: { lookUp: (content: unknown) => unknown; content: unknown }) =>
      lookUp(content);
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: { get, getList: get } },
        { provide: Sender, useValue: { sendOnce } },
      ],
    });
    const address = {
      address: sent,
      ...rest,
      country_code: 'US',
      add_state: 'New York',
      home_access: '',
      home_close: '',
    };
    const body = { address, customer_id: 7, latitude: 40.7, longitude: -74 } as const;
    expect(await TestBed.inject(ClientCreator).addAddress('form', body)).toEqual(found);
  });
});
