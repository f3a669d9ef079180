import { displayDate } from '@/foundation/commonUtils';
import { textIn } from '@/foundation/formatUtils';
import type { TestingRegistration } from '@/foundation/records';
import { strings, translator } from '@/foundation/translator';
import { TestingInfoRow } from './TestingInfoRow';

const nameOf = (...parts: readonly (string | null | undefined)[]) => parts.filter(Boolean).join(' ');

/** What an applicant has entered in the registration. */
export const InformationRows = ({ test }: { test: TestingRegistration }) => (
  <>
    <TestingInfoRow icon="star" label="ID" value={test.serial_id || test.trx_id} />
    <TestingInfoRow
      icon="user"
      label={strings('khmerName')}
      value={nameOf(test.khmer_last_name, test.khmer_first_name)}
    />
    <TestingInfoRow icon="user" label={strings('latinName')} value={nameOf(test.last_name, test.first_name)} />
    <TestingInfoRow icon="calendar" label={strings('dateOfBirth')} value={displayDate(test.dob)} />
    <TestingInfoRow icon="users" label={strings('gender')} value={textIn(translator.locale, test.gender)} />
    <TestingInfoRow icon="phone" label={strings('phone')} value={test.mobile_phone} />
  </>
);
