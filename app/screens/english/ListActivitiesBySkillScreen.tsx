import { observer } from 'mobx-react-lite';
import { ActivitiesBySkillView } from './ActivitiesBySkillView';
import { useModules } from './useModules';

export default observer(function ListActivitiesBySkillScreen() {
  return <ActivitiesBySkillView {...useModules('skill')} />;
});
