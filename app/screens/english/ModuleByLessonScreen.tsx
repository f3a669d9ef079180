/*
 * Hands what useModules returns for 'lesson' to the view and keeps nothing itself.
 */
import { observer } from 'mobx-react-lite';
import { ModuleByLessonView } from './ModuleByLessonView';
import { useModules } from './useModules';

export default observer(function ModuleByLessonScreen() {
  return <ModuleByLessonView {...useModules('lesson')} />;
});
