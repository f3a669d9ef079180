import { storedNumber } from '../typedDigits';
import type { DateKey, Keyed, Maybe, Named, StatusRecord, StoredFile, StoredNumber } from './common';

/** An announcement, news, a notice or an event of the school. Texts are HTML. */
export interface Announcement extends Keyed {
  readonly page_key?: DateKey;
  readonly created_at?: Date;
  readonly updated_at?: Date;
  /** It may open by itself on the home tab. */
  readonly isShow?: boolean;
  readonly files?: Maybe<readonly Maybe<StoredFile>[]>;
  readonly name?: Maybe<string>;
  readonly nameKh?: Maybe<string>;
  readonly khName?: Maybe<string>;
  readonly description?: Maybe<string>;
  readonly khDescription?: Maybe<string>;
  readonly youtubeId?: Maybe<string>;
  readonly duration?: Maybe<string>;
}

export interface SchoolEvent extends Announcement {
  readonly from_date?: Maybe<Date>;
  readonly to_date?: Maybe<Date>;
  /** Only the time of day counts. */
  readonly startHours?: Maybe<Date>;
  readonly endHours?: Maybe<Date>;
  readonly location?: Maybe<string>;
}

export type NewsVideo = Announcement;
export type Partner = Announcement;

export interface ManagementMember extends Announcement {
  readonly title?: Maybe<string>;
  readonly khTitle?: Maybe<string>;
}

export interface ProgramPost extends Announcement {
  readonly title?: Maybe<string>;
  readonly khShort?: Maybe<string>;
}

/** A picture on the home tab that opens a web page. */
export interface SectionNews extends Keyed {
  readonly isEnable: boolean;
  readonly downloadUrl: string;
  readonly link?: Maybe<string>;
}

export interface PublicHoliday extends Keyed {
  readonly name?: string;
  readonly from_date?: Date;
  readonly to_date?: Date;
  readonly from_date_key: DateKey;
  readonly to_date_key: DateKey;
}

export interface Campus extends Named {
  readonly order?: number;
  readonly isProvince?: boolean;
  readonly email?: Maybe<string>;
  /** One or more numbers: see `phoneNumbersIn`. */
  readonly phone?: Maybe<string>;
  readonly address?: Maybe<string>;
  readonly latitude?: Maybe<StoredNumber>;
  readonly longitude?: Maybe<StoredNumber>;
  readonly file?: Maybe<StoredFile>;
}

/** Where the campus is, in degrees. Null if the school has not written it. */
export function placeOfCampus(campus: Maybe<Campus>) {
  const [latitude, longitude] = [storedNumber(campus?.latitude), storedNumber(campus?.longitude)];
  return latitude && longitude ? { latitude, longitude } : null;
}

/** `sys_apps/classroom`: the school's settings for the app. */
export interface ClassroomAppConfig {
  readonly android_version?: string | number;
  readonly ios_version?: string | number;
  readonly play_store?: string;
  readonly app_store?: string;
  readonly attendanceRequireLocation?: boolean;
  /** 1000 if it is 0 or missing. */
  readonly attendanceRequireRadiusM?: StoredNumber;
  /** In minutes; 30 if it is 0 or missing. */
  readonly attendance_time?: StoredNumber;
}

/** A row of the notification list. */
export interface SchoolNotification extends Keyed {
  readonly notification_type?: Maybe<StatusRecord>;
  readonly notify_detail?: Maybe<{
    readonly title?: string;
    readonly description?: string;
    readonly type?: string;
    readonly key?: string;
    readonly link?: string;
  }>;
  readonly create_date?: Date;
}
