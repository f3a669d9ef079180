import type { Campus, Maybe, TestingRegistration } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { CampusCard } from '@/views/CampusCard';
import { InformationRows } from './InformationRows';

interface Props {
  test: TestingRegistration;
  campus: Maybe<Campus>;
  isBusy: boolean;
  onBack: () => unknown;
  onCampus: () => unknown;
  onDone: () => unknown;
}

/** For a registration without a test. */
export const StudentInformationView = ({ test, campus, isBusy, onBack, onCampus, onDone }: Props) => (
  <Page
    bar={<TitleHeaderBar goBack={onBack} noBorder />}
    footer={<Button title={strings('done')} busy={isBusy} disabled={isBusy} onPress={onDone} />}
  >
    <Text kind="title">{strings('yourStudentInformation')}</Text>
    <Text>{strings('reviewYourInformation')}</Text>
    <InformationRows test={test} />
    {campus && <CampusCard campus={campus} colors={THEME.BLUE_LINE} onPress={onCampus} />}
  </Page>
);
