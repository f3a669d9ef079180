/*
 * Lists modules under the picture of their unit, noting each skill name.
 */
import { type ModuleListProps, ModuleListView } from './ModuleListView';

export const ModuleByLessonView = (props: ModuleListProps) => (
  <ModuleListView {...props} picture={props.unit?.fileurl} noteOf={({ skillName }) => skillName} />
);
