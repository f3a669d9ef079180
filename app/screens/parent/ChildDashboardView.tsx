import { StyleSheet, View } from 'react-native';
import { subjectIn, textIn } from '@/foundation/formatUtils';
import type { ClassSchedule, Maybe, ProgramAcademic, StudentProfile } from '@/foundation/records';
import { PROFILE_DUMMY_PARENT } from '@/foundation/tables/profileMenus';
import { type Language, strings } from '@/foundation/translator';
import { Awaited } from '@/ui/Awaited';
import { Card } from '@/ui/Card';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { MenuCard, PhotoCard } from '@/views/MenuCard';
import { PersonPhoto } from '@/views/PersonPhoto';
import { ProgramCard } from '@/views/ProgramCard';

interface Props {
  child: StudentProfile;
  program: Maybe<ProgramAcademic>;
  schedules: readonly ClassSchedule[];
  reading: Reading;
  language: Language;
  goBack: () => unknown;
  /** Opens the child's QR code. */
  onPhoto: () => unknown;
  onOpen: Readonly<Record<(typeof PROFILE_DUMMY_PARENT)[number]['key'], () => unknown>>;
  onContinue: (schedule: ClassSchedule) => unknown;
}

/** What a parent can open for a child: fees, attendance, grades and classes. */
export const ChildDashboardView = ({
  child,
  program,
  schedules,
  reading,
  language,
  goBack,
  onPhoto,
  onOpen,
  onContinue,
}: Props) => (
  <Page bar={<TitleHeaderBar goBack={goBack} title={`${strings('hello')}! ${child.full_name ?? ''}`} />}>
    <Strip>
      <PhotoCard isPlain title={strings('scanMyQR')} fileUrl={child.fileUrl} onPress={onPhoto} />
      {PROFILE_DUMMY_PARENT.map(({ key, title, title_en, img }) => (
        <MenuCard key={key} title={textIn(language, { name: title, name_en: title_en })} onPress={onOpen[key]}>
          <Picture source={img} size={45} />
        </MenuCard>
      ))}
    </Strip>
    <ProgramCard program={program} onChange={onOpen.program} />
    <Text kind="heading">{strings('subject1')}</Text>
    {!schedules.length && (
      <Awaited {...reading}>
        <CardPlaceholder />
      </Awaited>
    )}
    {schedules.map((schedule) => (
      <Card key={schedule.key} onPress={() => onContinue(schedule)}>
        <View style={styles.texts}>
          <Text kind="strong">{subjectIn(language, schedule)}</Text>
          <Text kind="note" numberOfLines={2}>{`${strings('teachby')} ${schedule.instructor?.full_name ?? ''}`}</Text>
        </View>
        <PersonPhoto fileUrl={schedule.instructor?.fileUrl} size={50} />
      </Card>
    ))}
    <SchoolCreditsFooter language={language} />
  </Page>
);

const styles = StyleSheet.create({ texts: { flex: 1 } });
