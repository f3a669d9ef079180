/*
 * Fills MoreMenu with one plain list of chevron buttons: language choice, school website, holidays
 * and social pages. All incoming props pass on to MoreMenu, which also gets the same button
 * component as ParentButton. The website, Facebook and YouTube entries depend on SCHOOL, and one
 * without a link leaves no gap.
 */
import { SCHOOL } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { openLink } from '@/platform/links';
import { MoreMenu, type MoreMenuProps } from './MoreMenu';
import { MoreMenuChevronButton } from './MoreMenuEntries';

/**
 * As constants these stay narrowed inside the onPress closures, so openLink gets a link that has
 * passed the check.
 */
const { school_website, facebook, youtube } = SCHOOL;

export const MoreMenuListView = (props: MoreMenuProps) => (
  <MoreMenu {...props} ParentButton={MoreMenuChevronButton}>
    <MoreMenuChevronButton
      icon="globe"
      title={strings('chooseLanguage')}
      onPress={() => props.onOpenChooseLanguage(true)}
    />
    {school_website ? (
      <MoreMenuChevronButton
        icon="info-circle"
        title={strings(SCHOOL.about_us)}
        onPress={() => openLink(school_website)}
      />
    ) : null}
    <MoreMenuChevronButton icon="calendar" title={strings('holiday')} onPress={props.onHoliday} />
    {facebook ? <MoreMenuChevronButton icon="facebook" title="Facebook" onPress={() => openLink(facebook)} /> : null}
    {youtube ? <MoreMenuChevronButton icon="youtube" title="YOUTUBE" onPress={() => openLink(youtube)} /> : null}
  </MoreMenu>
);
