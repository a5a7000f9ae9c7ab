/** One event of a request's history. */
export interface StepperItem {
  text: string;
  data: {
    type?: 'accepted' | 'contacted' | 'declined' | 'info';
    /** ISO 8601. */
    show_at?: string;
    ruzurozoro_id?: number | string;
  };
}

export type Channel = 'app' | 'sms' | 'email';

/** How the client was notified of the request. */
export interface NotificationHistory {
  notifications?: Partial<Record<Channel, { status: string }>>;
  /** The channel whose details were asked for last. */
  notification_type?: Channel;
}
