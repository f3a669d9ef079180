/*
 * Draws a child's start page from props alone: a greeting, a strip of menu cards, the programme
 * and the list of classes. The strip begins with the QR card and goes on with
 * PROFILE_DUMMY_PARENT, whose keys choose the handlers in `onOpen`. Presses on classes go to
 * `onContinue` instead. ChildDashboard supplies the data and does the navigation.
 */
import { StyleSheet, View } from 'react-native';
import { fullName, subjectIn, textIn } from '@/foundation/formatUtils';
import type { ClassSchedule, Maybe, ProgramAcademic, StudentProfile } from '@/foundation/records';
import { isOrva, SCHOOL, ZENT_SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { PROFILE_DUMMY_PARENT } from '@/foundation/tables/profileMenus';
import { type Language, strings } from '@/foundation/translator';
import { Awaited } from '@/ui/Awaited';
import { IconButton } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { column } from '@/ui/column';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { SchoolCreditsFooter } from '@/ui/SchoolCreditsFooter';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { MenuCard, PhotoCard } from '@/views/MenuCard';
import { PersonPhoto } from '@/views/PersonPhoto';
import { ProgramCard } from '@/views/ProgramCard';

interface Props {
  /**
   * Never null here: ChildDashboard draws nothing until it has a child.
   */
  child: StudentProfile;
  /**
   * May be missing. ProgramCard is drawn either way and gets the value as it is.
   */
  program: Maybe<ProgramAcademic>;
  /**
   * While this is empty, the Awaited block stands in its place. As soon as it has entries the
   * cards show, even if another reading is still running.
   */
  schedules: readonly ClassSchedule[];
  reading: Reading;
  /**
   * Chooses between the names that a record carries, as for menu titles and subjects. The fixed
   * texts come from `strings`, which is not given the language here.
   */
  language: Language;
  goBack: () => unknown;
  /** Opens the child's QR code. */
  onPhoto: () => unknown;
  /**
   * The keys are derived from the menu table, so a new menu entry fails type checking until the
   * caller gives it a handler. The `program` handler is also used by ProgramCard for its change
   * action.
   */
  onOpen: Readonly<Record<(typeof PROFILE_DUMMY_PARENT)[number]['key'], () => unknown>>;
  /**
   * Gets the whole schedule, not its key, because the caller passes it on to the stores.
   */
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
  <Page bar={<SchoolBar goBack={goBack} />}>
    <Text kind="title" level={1}>{`${strings('hello')}! ${fullName(child)}`}</Text>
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

/** The width and height of the school's name. */
const LABEL = isOrva ? [160, 50] : SCHOOL.key === ZENT_SCHOOL.key ? [180, 60] : [130, 40];

/**
 * LABEL holds the width first and then the height, so index 0 must stay the width. For instance,
 * when isOrva is true the name is drawn 160 wide and 50 high. The bottom edge is left out of the
 * safe area, as this bar sits at the top of the page.
 */
const SchoolBar = ({ goBack }: Pick<Props, 'goBack'>) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={styles.row}>
      <IconButton icon="chevron-left" label={strings('back')} onPress={goBack} style={styles.back} />
      <Picture source={THEME.LABEL_R} width={LABEL[0]} height={LABEL[1]} label={SCHOOL.name} />
      <Picture source={SCHOOL.logo} size={42} />
    </View>
  </SafeAreaContainer>
);

/**
 * In `row`, `column` is spread first so that the keys written after it win. If it came last, its
 * own values could replace the row direction or the padding.
 */
const styles = StyleSheet.create({
  texts: { flex: 1 },
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    minHeight: 58,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  back: { borderRadius: 22, backgroundColor: THEME.BACKGROUND_PRIMARY },
});
