import { textIn } from '@/foundation/formatUtils';
import type { Campus, Maybe, TestingRegistration, TestSubject } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { CampusCard } from '@/views/CampusCard';
import { InformationRows } from './InformationRows';
import { TestingInfoRow } from './TestingInfoRow';

interface Props {
  test: TestingRegistration;
  /** The subjects, if the test has a part for each. */
  subjects: readonly TestSubject[] | null;
  campus: Maybe<Campus>;
  minutes: number;
  /** The questions are being read. */
  reading: Reading;
  /** False if there are no questions. */
  canStart: boolean;
  isBusy: boolean;
  onBack: () => unknown;
  onCampus: () => unknown;
  onStart: () => unknown;
}

/** Tells what will be tested and how long it takes. */
export function TestingInformationView({ test, subjects, campus, minutes, reading, canStart, isBusy, ...on }: Props) {
  const current = test.subject_type?.key ?? 0;
  return (
    <Page
      bar={<TitleHeaderBar goBack={on.onBack} noBorder />}
      footer={
        <Button
          title={strings('startPlacementTest')}
          busy={isBusy}
          disabled={isBusy || !canStart}
          onPress={on.onStart}
        />
      }
    >
      <Text kind="title">{strings('yourTestingInformation')}</Text>
      <Text>{strings('pleaseReviewYourInfoAndCheckYourInternet')}</Text>
      <Notice {...reading} />
      {subjects && (
        <>
          <Text kind="heading">{strings('subjectToExam')}</Text>
          {test.programLevel &&
            subjects.map((subject) => (
              <TestingInfoRow
                key={subject.key}
                icon="award"
                label={strings('subject')}
                value={textIn(translator.locale, subject)}
                isFinished={subject.key < current}
              />
            ))}
          <Text kind="heading">{strings('informationStudent')}</Text>
        </>
      )}
      <InformationRows test={test} />
      {campus && <CampusCard campus={campus} colors={THEME.KESTA_GRADIENT_4} onPress={on.onCampus} />}
      <Text kind="strong">{`${strings('youWillHave')} ${minutes} ${strings('minutesToDoPlacementTest')}`}</Text>
    </Page>
  );
}
