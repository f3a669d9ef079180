import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import type { EnglishLesson, StudiedModule } from '@/foundation/records';
import { useStores } from '@/stores';
import { isSkill } from '@/stores/english/englishActivities';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';

/** The chosen lesson or skill, and the actions that open its exercises. */
export function useModules(kind: 'lesson' | 'skill') {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const { isFocused } = useNavigation();
  const chosen = student.selectLesson;
  // If the list of the other kind was open on top of this one, it has changed the choice.
  const isOwn = !!chosen && isSkill(chosen.key) === (kind === 'skill');
  const [last, setLast] = useState<EnglishLesson | null>(null);
  if (isOwn && chosen !== last) setLast(chosen);
  const unit = isOwn ? chosen : last;

  const reading = useLoad(`modules of ${student.account.currentLevelRef?.$ref} ${unit?.key}`, () =>
    kind === 'lesson' ? student.fetchLessonsGrading(unit) : student.fetchSkillGrading(unit),
  );
  return {
    unit,
    reading,
    modules: kind === 'lesson' ? student.lessonModules : student.skillModules,
    goBack: navigation.goBack,
    onSelected(module: StudiedModule) {
      // Of two quick touches, the second would open another exercise over the first.
      if (!isFocused()) return;
      student.workThrough(unit);
      student.fetchSelectedModule(module, navigation);
    },
  };
}
