import { View } from 'react-native';
import { nameIn, textIn } from '@/foundation/formatUtils';
import type { Account, Maybe } from '@/foundation/records';
import { PROFILE_DUMMY } from '@/foundation/tables/profileMenus';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Icon } from '@/ui/Icon';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { MenuCard, PhotoCard } from '@/views/MenuCard';

interface Props {
  account: Account;
  photoUrl: Maybe<string>;
  language: Language;
  onProfile: () => unknown;
  onOpen: Readonly<Record<(typeof PROFILE_DUMMY)[number]['key'], () => unknown>>;
}

/** The student's name and photo, with a menu. */
export const ProfileMenu = ({ account, photoUrl, language, onProfile, onOpen }: Props) => (
  <View style={{ gap: 2 }}>
    <Text kind="title">{nameIn(language, account)}</Text>
    <Strip>
      <PhotoCard title={strings('personalInfo')} fileUrl={photoUrl} onPress={onProfile} />
      {PROFILE_DUMMY.map(({ key, title, title_en, img, colors }) => (
        <MenuCard
          key={key}
          title={textIn(language, { name: title, name_en: title_en })}
          colors={colors}
          onPress={onOpen[key]}
        >
          <Icon name={['Ionicons', img]} size={44} color={THEME.WHITE} />
        </MenuCard>
      ))}
    </Strip>
  </View>
);
