import { StyleSheet, View } from 'react-native';
import { isOrva, SCHOOL } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { openLink } from '@/platform/links';
import { MoreMenu, type MoreMenuProps } from './MoreMenu';
import { MoreMenuButton, MoreMenuRow, MoreMenuTile } from './MoreMenuEntries';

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
        <MoreMenuButton icon="facebook" title="Facebook" onPress={() => openLink(SCHOOL.facebook)} />
        <MoreMenuButton icon="youtube-play" title="Youtube" onPress={() => openLink(SCHOOL.youtube)} />
      </View>
    </View>
    <View>
      <MoreMenuRow icon="globe" title={strings('chooseLanguage')} onPress={() => props.onOpenChooseLanguage(true)} />
      <MoreMenuRow
        icon="info-circle"
        title={strings(isOrva ? 'aboutUsORVA' : 'aboutKvt')}
        onPress={() => openLink(SCHOOL.school_website)}
      />
    </View>
  </MoreMenu>
);

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 10 },
  column: { flex: 1, gap: 10 },
});
