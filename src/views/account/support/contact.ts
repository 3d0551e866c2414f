/*
 * Builds the subject and link for a mail to support, and finds the ticket fields that aren't fit
 * to send.
 */
import { validateEmail } from '../../../app/controller/format';

interface Sender {
  platform: string;
  /** Missing in a browser. */
  device?: { version: string; model: string };
  facebook: boolean;
  version: string;
  user_id: string | number;
  lvl: number;
}

/** The support team sorts its mail by this line. */
export function contactSubject({ platform, device, facebook, version, user_id, lvl }: Sender): string {
  const parts = [
    'Bug',
    `p${platform}`,
    `n${facebook ? 'Fb' : 'Tp'}`,
    `v${version}`,
    device && device.version,
    `u${user_id}`,
    `l${lvl}`,
    device && `d${device.model}`,
  ];
  // Without a device two parts are undefined and are filtered out here, which avoids doubled
  // underscores.
  return parts.filter(Boolean).join('_');
}

export const mailAddress = (to: string, subject: string, body: string): string =>
  `mailto:${to}?&subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;

export interface Ticket {
  name: string;
  email: string;
  category: string;
  subject: string;
  message: string;
}

/**
 * The order counts: missing fields are reported in it, and the form puts the cursor in the first.
 * `category` may stay empty.
 */
export const REQUIRED = ['name', 'email', 'subject', 'message'] as const;

/** The fields that keep a ticket from being sent. */
export const missingFields = (ticket: Ticket): (keyof Ticket)[] =>
  REQUIRED.filter(
    (field) => !ticket[field].trim() || (field === 'email' && !validateEmail(ticket.email.trim())),
  );
