/*
 * Sets the surfaces of a page next to each other: cards as rows, a titled section, a floating
 * block and a strip of menu cards. Nothing here holds state. Part of the strip comes from
 * `PROFILE_DUMMY`, whose entries give title, colours and Ionicons name, so a new entry adds a
 * card; the two menu cards after them pass no colours and hold a picture instead of an icon.
 */
import { StyleSheet, View } from 'react-native';
import { PROFILE_DUMMY } from '@/foundation/tables/profileMenus';
import { IMAGES } from '@/foundation/images';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { Picture } from '@/ui/Picture';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { MenuCard, PhotoCard } from '@/views/MenuCard';
import { Section } from '@/views/Section';

/**
 * Shared by the cards that should count as pressable. The first card leaves `onPress` out, so the
 * plain and the pressable row can be compared.
 */
const nothing = () => {};

/** Whatever lies on a page. */
export const Surfaces = () => (
  <>
    <Card>
      <Text>SURFACES.card, as a row: Card</Text>
    </Card>
    <Card onPress={nothing}>
      <Picture source={IMAGES.STUDENT} size={44} round />
      <Text>A row that can be pressed</Text>
    </Card>
    <Card selected onPress={nothing}>
      <Text>The one that is chosen</Text>
    </Card>
    <Section title={strings('message')}>
      <Text>SURFACES.card, as a block: Section</Text>
    </Section>
    <View style={styles.floating}>
      <Text>SURFACES.floating: windows, sheets, messages</Text>
    </View>
    <Strip>
      <PhotoCard title={strings('personalInfo')} fileUrl={IMAGES.AVATAR_ACCOUNT} onPress={nothing} />
      {PROFILE_DUMMY.map(({ key, title_en, colors, img }) => (
        <MenuCard key={key} title={title_en} colors={colors} onPress={nothing}>
          <Icon name={['Ionicons', img]} size={44} color={THEME.WHITE} />
        </MenuCard>
      ))}
      <MenuCard title="កម្មវិធីសិក្សា" onPress={nothing}>
        <Picture source={IMAGES.GRADE_PIC} size={44} />
      </MenuCard>
      <MenuCard title={strings('attendance')} onPress={nothing}>
        <Picture source={IMAGES.ATTENDANCE_PIC} size={44} />
      </MenuCard>
    </Strip>
  </>
);

/**
 * The spread comes first so that the margin and padding written here win over the same properties
 * in the surface. With the order turned round, the surface's values would replace them.
 */
const styles = StyleSheet.create({ floating: { ...SURFACES.floating, marginVertical: 12, padding: 20 } });
