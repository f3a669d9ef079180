/*
 * Shows `Picture` in its sizes, shapes and fits, without any state. Account rows come first, then
 * hand-picked cases such as round, wide, unknown path and no source at all, then a full-width
 * cover, and last a card built from the whole `IMAGES` table, where a new entry turns up without a
 * change here.
 */
import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/Icon';
import { Picture } from '@/ui/Picture';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';

/**
 * `as const` keeps each label a literal, so `strings(label)` is checked against exact keys and not
 * a plain string. The labels are also the React keys of the rows and have to stay distinct.
 */
const people = [
  { picture: IMAGES.STUDENT, label: 'studentAccount' },
  { picture: IMAGES.PROFESSOR, label: 'teacherAccount' },
  { picture: IMAGES.PARENT, label: 'parentAccount' },
] as const;

/**
 * `index === 1` selects the middle of the three rows, so the selected look has a plain row on
 * either side to compare with.
 */
export const Pictures = () => (
  <>
    {people.map(({ picture, label }, index) => (
      <Card key={label} onPress={() => {}} selected={index === 1}>
        <Picture source={picture} size={52} />
        <View style={sharedStyles.flx1}>
          <Text kind="heading">{strings(label)}</Text>
          <Text kind="note">{strings('notYetStartLearning')}</Text>
        </View>
        <Icon name="chevron-right" />
      </Card>
    ))}
    <Card style={styles.many}>
      <Picture source={SCHOOL.logo} size={64} label={SCHOOL.name} />
      <Picture source={SCHOOL.label_r} width={160} height={50} />
      <Picture source={IMAGES.AVATAR_ACCOUNT} size={52} round />
      <Picture source="/no-such-picture.png" size={52} round />
      <Picture source="/no-such-picture.png" size={80} />
      <Picture size={38} round />
    </Card>
    <Picture source={SCHOOL.cover_login} width="100%" fit="cover" style={styles.cover} />
    <Card style={styles.many}>
      {Object.entries(IMAGES).map(([key, picture]) => (
        <Picture key={key} source={picture} size={56} label={key} />
      ))}
    </Card>
  </>
);

/**
 * The cover has a width of 100% and no height; the ratio supplies it, so 320 wide becomes 180
 * high.
 */
const styles = StyleSheet.create({
  many: { flexWrap: 'wrap' },
  cover: { aspectRatio: 16 / 9, borderRadius: 16 },
});
