import type { DateKey, Keyed, Maybe, StatusRecord, StoredFile } from './common';

/** The author of something, copied from the profile when it was written. */
export interface AuthorSummary extends Keyed {
  readonly displayName?: Maybe<string>;
  readonly photoURL?: Maybe<string>;
  readonly email?: Maybe<string>;
  readonly full_name?: Maybe<string>;
  readonly fileUrl?: Maybe<string>;
}

export interface DiscussionPost extends Keyed {
  readonly page_key: DateKey;
  readonly status: StatusRecord;
  readonly isEdit: boolean;
  readonly isDeleted: boolean;
  /** Missing when another program of the school wrote it. */
  readonly created_by?: Maybe<AuthorSummary>;
  readonly created_date: Date;
  readonly discussion: string;
  readonly classKey: string;
  readonly termKey?: string;
  /** A film on the video site, which only some programs of the school add. Without `youtube` it is not played. */
  readonly youtube?: Maybe<boolean>;
  readonly youtubeId?: Maybe<string>;
}

export interface DiscussionFile extends StoredFile, Keyed {
  readonly key: string;
}

export interface DiscussionComment extends Keyed {
  readonly page_key: DateKey;
  readonly comment: string;
  readonly created_by?: Maybe<AuthorSummary>;
  readonly created_date: Date;
  readonly isDeleted: boolean;
  readonly status: StatusRecord;
}

/** A file that was picked, and is still only on the device. */
export interface PickedAttachment {
  readonly uri: string;
  /** `image`, `video`, `audio` or the media type of a document. */
  readonly type: string;
  readonly filename: string;
  readonly fileSize?: number;
  readonly size?: number;
  readonly fileType?: string;
}

/** What a person has written and picked but not sent. */
export interface Draft {
  readonly text: string;
  readonly files: readonly PickedAttachment[];
}

/** How a sending with files ended. `failedFiles` names the files that did not go up. */
export interface SendResult {
  readonly sent: boolean;
  readonly failedFiles: readonly string[];
  /** Nothing was sent, which is no failure: the same is stored already, or on its way. */
  readonly unchanged?: boolean;
  /** There is no connection. It stays on the device and is sent later by itself. */
  readonly isWaiting?: boolean;
}

/** A student's row in a batch or in a class. */
export interface ClassStudent extends Keyed {
  readonly student: AuthorSummary & {
    readonly first_name?: Maybe<string>;
    readonly last_name?: Maybe<string>;
    readonly trx_id?: Maybe<string>;
    readonly mobile_phone?: Maybe<string>;
  };
  readonly grading?: readonly ClassworkGrading[];
}

export interface ClassworkGrading extends Keyed {
  readonly grade?: number;
  readonly point?: number;
  readonly gradeDate?: Date;
  readonly remark?: Maybe<string>;
}

export interface ChatMessage extends Keyed {
  readonly page_key: DateKey;
  readonly senderKey: string;
  readonly receiverKey: string;
  readonly chatText: string;
  readonly files: readonly StoredFile[];
  readonly date_created: Date;
  readonly is_seen: boolean;
  readonly type: 'file' | 'text';
}

/** One side of a chat between two people. The document's id is the other's key. */
export interface ChatRoom {
  readonly lastChat: ChatMessage;
  readonly receiver: AuthorSummary;
}
