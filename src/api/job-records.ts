// Records that several areas of the server share. Money is whole cents; dates are "YYYY-MM-DD", times of day "HH:mm".

/** A number in responses; a string when it was read from a route parameter. */
export type Id = number | string;

export type BillingType = 'flat_rate' | 'hourly' | 'price_later' | 'free';

export type PlanFrequency =
  'every_week' | 'every_other_week' | 'twice_a_week' | 'thrice_a_week' | 'every_four_weeks' | 'once';

export type PrivateStatus =
  'scheduled' | 'completed' | 'cancelled_by_client' | 'cancelled_by_client_no_fee' | 'cancelled_by_me';

export type ParkingSpot = 'meter' | 'paidlot' | 'street' | 'myspot' | 'guest';

export interface Parking {
  /** Null while the client has said nothing. */
  paid_parking: boolean | null;
  parking_spot: ParkingSpot | null;
  parking_pay_with: 'cash' | 'card' | null;
  /** The most that the client pays back. */
  max_parking_cost: number | null;
  parking_notes: string | null;
}

export interface PhotoNote {
  id: number;
  photo_url: string;
  photo_note_caption?: string | null;
  addressable_id?: number | null;
}

export interface AddressPhotoNote extends PhotoNote {
  type: 'parking' | 'access' | 'closing';
}

export interface ServiceTypeDetails {
  key: string;
  name: string;
  /** The name under which the client booked the service. */
  customer_name?: string | null;
  description: string;
  billing_type: BillingType;
  duration_in_minutes: number;
  service_category?: { name: string; icon_url: string } | null;
}

export interface BookingNote {
  text: string;
}

/** A stay of rental guests before or after a job. */
export interface GuestReservation {
  check_in_date: string;
  check_out_date: string;
  /** Date-times whose time of day counts as it stands, in UTC. */
  check_in_time?: string | null;
  check_out_time?: string | null;
  details?: GuestReservationDetails | null;
}

export interface GuestReservationDetails {
  total_guests?: number | null;
  total_adults?: number | null;
  total_children?: number | null;
  total_pets?: number | null;
}

export interface GuestReservationData {
  previous_guest_reservation?: GuestReservation | null;
  next_guest_reservation?: GuestReservation | null;
}

/** Which media the client wants of the home before and after the job. */
export type BeforeAfterPhotosState =
  'photo' | 'video' | 'before_photo_only' | 'before_video_only' | 'after_photo_only' | 'after_video_only';

export interface AddressTaskList {
  id: number;
  intro_video?: string | null;
  before_after_photos_state?: BeforeAfterPhotosState | null;
}
