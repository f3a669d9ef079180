import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { ManagementMember } from '@/foundation/records';
import { isOrva } from '@/foundation/schoolFlavours';
import { SURFACES, THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { HomeSection } from '@/views/HomeSection';

interface Props {
  language: Language;
  data: readonly ManagementMember[];
  onPress: (member: ManagementMember) => void;
}

export const ManagementTeamCard = ({ language, data, onPress }: Props) => {
  return (
    <HomeSection title={isOrva ? 'schoolBoard' : 'managementTeam'}>
      <View>
        {data.map((member, index) => (
          <Touchable
            key={member.key}
            onPress={() => onPress(member)}
            style={[styles.member, index < data.length - 1 && styles.line]}
          >
            <ThumbnailImage
              source={{ uri: member.files?.[0]?.downloadUrl ?? THEME.AVATAR_ACCOUNT }}
              size="400"
              width={80}
              height={80}
              round
              style={styles.photo}
            />
            <View style={styles.words}>
              <Text kind="strong">{textIn(language, member)}</Text>
              <Text kind="note">{textIn(language, { name: member.title, khName: member.khTitle })}</Text>
            </View>
          </Touchable>
        ))}
      </View>
    </HomeSection>
  );
};

const styles = StyleSheet.create({
  member: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingVertical: 14 },
  line: { borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  photo: { boxShadow: SURFACES.card.boxShadow },
  words: { flex: 1, gap: 2 },
});
