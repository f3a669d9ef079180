import { skillButton } from '@/foundation/tables/buttonTables';
import { type ModuleListProps, ModuleListView } from './ModuleListView';

export const ActivitiesBySkillView = (props: ModuleListProps) => (
  <ModuleListView
    {...props}
    picture={skillButton.find(({ key }) => key === props.unit?.key)?.icon}
    noteOf={({ lessonName }) => lessonName}
  />
);
