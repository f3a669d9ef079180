import { admissions } from './admissions';
import { assignments } from './assignments';
import { attendanceReports } from './attendanceReports';
import { chats } from './chats';
import { checkIn } from './checkIn';
import { classSelection } from './classSelection';
import { classwork } from './classwork';
import { classworkExams } from './classworkExams';
import { discussion } from './discussion';
import { englishActivities } from './englishActivities';
import { englishCourse } from './englishCourse';
import { entering } from './entering';
import { environment } from './environment';
import { fees } from './fees';
import { grades } from './grades';
import { guest } from './guest';
import { lecturerSchedules } from './lecturerSchedules';
import { lessonDetails } from './lessonDetails';
import { lessonExercises } from './lessonExercises';
import { lessons } from './lessons';
import { profiles } from './profiles';
import { schedules } from './schedules';
import { signOuts } from './signOut';
import { start } from './start';
import { StudentStore } from './StudentStore';
import { terms } from './terms';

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
