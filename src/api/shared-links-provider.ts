import { inject, Injectable } from '@angular/core';
import { unanswered } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { BookingFormAnswer } from '@/core/session/me';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { randomUUID } from '@/utils/texts';
import type {
  AddressPhotoNote,
  AddressTaskList,
  BillingType,
  BookingNote,
  GuestReservationData,
  Parking,
  PrivateStatus,
  ServiceTypeDetails,
} from './job-records';
import { type MomentBase, Moments } from './moments';
import type { MomentType } from './mw-moments';
import type { IssueReportPhoto } from './report-issue';
import type { Room, SyncPayload } from './to-do-list';

/** One job, or the to-do list of a home, that a client shares by a link. */
export interface SharedLink {
  uuid: string;
  shared_link_data: SharedLinkData;
}

export interface SharedLinkData {
  /** The telephone number is left out for marketplace jobs. */
  customer: { first_name: string; phone_number?: string | null };
  /** Left out for a to-do list. */
  job?: SharedJob | null;
  ruzurozoro_job?: { id: number } | null;
  /** The first is the pro for whom the link was made; a to-do list may name nobody. */
  homekeepers?: SharedPro[] | null;
  service_type_details?: ServiceTypeDetails | null;
  address: SharedAddress;
  guest_reservation_data?: GuestReservationData | null;
  booking_notes?: BookingNote[] | null;
  booking_form_answers?: BookingFormAnswer[] | null;
  address_task_list?: SharedTaskList | null;
  /** In the answer to "start_communication": the number through which the pro reaches the client. */
  gateway_phone?: string | null;
}

export interface SharedPro {
  /** "active" when the pro has an account. */
  state: string;
  email: string;
  phone?: string | null;
}

export interface SharedJob {
  id: number;
  date: string;
  start_time: string;
  amount: number;
  billing_type: BillingType;
  is_private: boolean;
  private_status: PrivateStatus;
}

export interface SharedAddress {
  address: string;
  unit: string;
  address_name?: string | null;
  home_access: string | null;
  home_close: string | null;
  /** Paid back "with cash", or through the application. */
  parking?: (Omit<Parking, 'parking_pay_with'> & { parking_pay_with: string | null }) | null;
  photo_notes?: AddressPhotoNote[] | null;
  /** Maps of the home, each a JSON text. */
  address_map_renders?: { render_data: string }[] | null;
}

export interface SharedTaskList extends AddressTaskList {
  title: string;
  address_rooms: Room[];
  do_not_clean_rooms?: { address_room: { id: number } }[] | null;
}

/** The spelling of the identifier is the server's. */
export interface SharedJobMoment extends MomentBase {
  momment_uuid: string;
}

type Work = SyncPayload & { moments: SharedJobMoment[] };

export type SharedLinkAction =
  | { action: 'cancel_job' }
  | { action: 'start_communication'; phone_number?: string }
  | { action: 'sync_job'; action_params: Work }
  | { action: 'complete_job'; action_params: Work & { duration?: number; amount?: number } }
  | {
      action: 'complete_new_ruzurozoro_job';
      action_params: Work & { name: string; email: string; amount: number | null };
    }
  | { action: 'issue_report'; action_params: SharedIssueReport };

export interface SharedIssueReport {
  /** Known for a to-do list once it is completed. */
  ruzurozoro_job_id?: number;
  issue_report_type_id: number;
  description: string;
  issue_report_photos: IssueReportPhoto[];
}

/** Completing a to-do list makes a job of it. */
export interface SharedLinkAnswer extends SharedLink {
  result_data?: { ruzurozoro_job: { id: number } } | null;
}

/** Jobs and to-do lists that are worked through a link, without signing in. */
@Injectable({ providedIn: 'root' })
export class SharedLinksProvider {
  private readonly http = inject(HttpClient);
  private readonly localSettings = inject(LocalSettings);
  private readonly moments = inject(Moments);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);

  /** With weak reception the device counts as online, so the offline copy also stands in for a lost response. */
  async getSharedLink(uuid: string): Promise<SharedLink> {
    const url = path`api/v1/dero-website/shared-links/${uuid}`;
    try {
      return await this.http.get<SharedLink>(url);
    } catch (failure) {
      if (!unanswered(failure)) throw failure;
      return this.http.getFromCache<SharedLink>(url).catch(() => Promise.reject(failure));
    }
  }

  getSharedLinkNoCache(uuid: string, timeout?: number): Promise<SharedLink> {
    return this.http.getNoCache(path`api/v1/dero-website/shared-links/${uuid}`, { timeout });
  }

  updateSharedLink(uuid: string, action: SharedLinkAction): Promise<SharedLinkAnswer> {
    return this.http.post(path`api/v1/dero-website/shared-links/${uuid}/execute-action`, action);
  }

  async buildPrivateJobMoment(moment: MomentType, source: string): Promise<SharedJobMoment> {
    return { ...(await this.moments.momentBase(moment, source)), momment_uuid: randomUUID() };
  }

  /** Settles once the moment is stored, so that a sync started then sends it. */
  async addSharedJobMoment(
    uuid: string,
    moments: SharedJobMoment[],
    name: string,
    description: string,
  ): Promise<void> {
    const moment = await this.buildPrivateJobMoment({ name, description }, `shared_job/${uuid}`);
    await this.store.save(`sharedJob/${uuid}/moments`, [...moments, moment]);
    this.localSettings.set(`sharedJob/${uuid}/last-moment`, name);
  }

  async goToCompleteSharedListPage(
    rooms: { tasks: object[] }[],
    link: SharedLink,
    clientName: string,
    uuid: string,
  ): Promise<void> {
    // Form controls can't be cloned into the browser's history.
    const address_rooms = rooms.map((room) => ({
      ...room,
      tasks: room.tasks.map((task) => ({ ...task, customFieldForm: null })),
    }));
    const { address_task_list, ...data } = link.shared_link_data;
    const list = {
      ...link,
      shared_link_data: { ...data, address_task_list: { ...address_task_list, address_rooms } },
    };
    await this.navController.navigateForward('complete-to-do-list', { clientName, uuid, list });
  }
}
