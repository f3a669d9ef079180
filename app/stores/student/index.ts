import { admissions } from '../records/admissions';
import { assignments } from './assignments';
import { attendanceReports } from '../records/attendanceReports';
import { chats } from '../openClass/chats';
import { checkIn } from './checkIn';
import { classSelection } from './classSelection';
import { classwork } from './classwork';
import { classworkExams } from './classworkExams';
import { discussion } from '../openClass/discussion';
import { englishActivities } from '../english/englishActivities';
import { englishCourse } from '../english/englishCourse';
import { entering } from '../account/entering';
import { environment } from '../account/environment';
import { fees } from '../records/fees';
import { grades } from '../records/grades';
import { guest } from '../account/guest';
import { lecturerSchedules } from './lecturerSchedules';
import { lessonDetails } from '../openClass/lessonDetails';
import { lessonExercises } from './lessonExercises';
import { lessons } from './lessons';
import { profiles } from '../account/profiles';
import { schedules } from './schedules';
import { signOuts } from '../account/signOut';
import { start } from '../account/start';
import { StudentStore } from './StudentStore';
import { terms } from '../account/terms';

const capabilities = {
  ...admissions,
  ...assignments,
  ...attendanceReports,
  ...chats,
  ...checkIn,
  ...classSelection,
  ...classwork,
  ...classworkExams,
  ...discussion,
  ...englishActivities,
  ...englishCourse,
  ...entering,
  ...environment,
  ...fees,
  ...grades,
  ...guest,
  ...lecturerSchedules,
  ...lessonDetails,
  ...lessonExercises,
  ...lessons,
  ...profiles,
  ...schedules,
  ...signOuts,
  ...start,
  ...terms,
};
type Capabilities = typeof capabilities;

declare module './StudentStore' {
  interface StudentStore extends Capabilities {}
}

// On the prototype, MobX binds these actions like those of the class itself.
Object.assign(StudentStore.prototype, capabilities);

export { StudentStore };
