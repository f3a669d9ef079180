import { StyleSheet, View } from 'react-native';
import { nameIn } from '@/foundation/formatUtils';
import type { AcademicTerm, Account, ClassSchedule, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { AvatarPicker } from '@/ui/AvatarPicker';
import { Icon } from '@/ui/Icon';
import { Message } from '@/ui/Message';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { SegmentedSwitch } from '@/ui/SegmentedSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import type { Reading } from '@/ui/useLoad';
import { ClassList } from './ClassList';

interface Props {
  account: Account;
  /** The term whose classes are listed. */
  term: Maybe<AcademicTerm>;
  language: Language;
  /** A new photo is being uploaded. */
  uploading: boolean;
  schedules: readonly ClassSchedule[];
  reading: Reading;
  /** 0 for all classes, 1 for those of today. */
  viewOption: 0 | 1;
  onViewOption: (option: 0 | 1) => void;
  onProfile: () => unknown;
  onTerm: () => unknown;
  onClass: (schedule: ClassSchedule) => unknown;
}

/** The first page of a lecturer's classroom. */
export function LecturerClassroomView({ schedules, reading, language, viewOption, ...rest }: Props) {
  const { problem, onRetry } = reading;
  return (
    <Page header={<Lecturer language={language} {...rest} />} refreshing={reading.refreshing} onRefresh={onRetry}>
      <SegmentedSwitch
        options={[
          { label: strings('all'), value: 0 },
          { label: strings('today'), value: 1 },
        ]}
        selected={viewOption}
        onChange={rest.onViewOption}
      />
      {problem && !schedules.length ? (
        <Message kind={problem} onRetry={onRetry} />
      ) : (
        <>
          <Notice problem={problem} onRetry={onRetry} />
          <ClassList
            schedules={schedules}
            loading={!!reading.loading}
            isEnrolled
            selectedToday={false}
            isHideRoomName={false}
            language={language}
            subjectLanguage={language}
            onContinue={rest.onClass}
          />
        </>
      )}
    </Page>
  );
}

type PersonProps = Pick<Props, 'account' | 'term' | 'language' | 'uploading' | 'onProfile' | 'onTerm'>;

const Lecturer = ({ account, term, language, uploading, onProfile, onTerm }: PersonProps) => (
  <View style={styles.lecturer}>
    <AvatarPicker
      update
      size={84}
      avatar={account.fileUrl || THEME.AVATAR_ACCOUNT}
      uploading={uploading}
      onChangePhoto={onProfile}
    />
    <View style={styles.texts}>
      <Text kind="title" color={THEME.WHITE} numberOfLines={2}>
        {nameIn(language, account)}
      </Text>
      <Touchable onPress={onTerm} style={({ hovered }) => [styles.term, hovered && styles.hovered]}>
        <Text kind="strong" color={THEME.WHITE} numberOfLines={1} style={styles.name}>
          {term?.name}
        </Text>
        <Icon name="chevron-down" size={18} color={THEME.WHITE} />
      </Touchable>
      <Text kind="note" color={THEME.WHITE}>
        {`${strings('phoneNumber')}: ${account.mobile_phone || 'Unknown'} ${strings('and')} ${strings('email')}: ${account.email || 'Unknown'}`}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  lecturer: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1, gap: 4 },
  term: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: THEME.RADIUS_BUTTON,
    backgroundColor: 'rgba(0,0,0,.13)',
  },
  hovered: { backgroundColor: 'rgba(0,0,0,.22)' },
  name: { flexShrink: 1 },
});
