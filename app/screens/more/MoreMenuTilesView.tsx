/*
 * Fills MoreMenu with tiles instead of a plain list. The upper part puts the holiday tile beside a
 * column of social links, and the lower part holds full rows for language and school website.
 * Links come from SCHOOL and are left out when empty, while the holiday and language presses go to
 * callbacks in the props.
 */
import { StyleSheet, View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { openLink } from '@/platform/links';
import { MoreMenu, type MoreMenuProps } from './MoreMenu';
import { MoreMenuButton, MoreMenuRow, MoreMenuTile } from './MoreMenuEntries';

const { school_website, facebook, youtube } = SCHOOL;

export const MoreMenuTilesView = (props: MoreMenuProps) => (
  <MoreMenu {...props} ParentButton={MoreMenuButton} accountLabel={strings('account')}>
    <View style={styles.columns}>
      <MoreMenuTile
        icon="calendar-minus-o"
        title={strings('holiday')}
        onPress={props.onHoliday}
        style={styles.column}
      />
      <View style={styles.column}>
        {facebook ? <MoreMenuButton icon="facebook" title="Facebook" onPress={() => openLink(facebook)} /> : null}
        {youtube ? <MoreMenuButton icon="youtube-play" title="Youtube" onPress={() => openLink(youtube)} /> : null}
      </View>
    </View>
    <View>
      <MoreMenuRow icon="globe" title={strings('chooseLanguage')} onPress={() => props.onOpenChooseLanguage(true)} />
      {school_website ? (
        <MoreMenuRow icon="info-circle" title={strings(SCHOOL.about_us)} onPress={() => openLink(school_website)} />
      ) : null}
    </View>
  </MoreMenu>
);

/**
 * The holiday tile and the link column get the same `flex: 1`, so they are meant to share the
 * width: 350 leaves 340 after the gap, 170 for each. The link column is rendered even when it has
 * no links.
 */
const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 10 },
  column: { flex: 1, gap: 10 },
});
