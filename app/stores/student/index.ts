import { admissions } from './admissions';
import { attendanceReports } from './attendanceReports';
import { checkIn } from './checkIn';
import { classSelection } from './classSelection';
import { englishActivities } from './englishActivities';
import { englishCourse } from './englishCourse';
import { environment } from './environment';
import { fees } from './fees';
import { grades } from './grades';
import { guest } from './guest';
import { lecturerSchedules } from './lecturerSchedules';
import { lessonDetails } from './lessonDetails';
import { lessons } from './lessons';
import { profiles } from './profiles';
import { schedules } from './schedules';
import { signOuts } from './signOut';
import { StudentStore } from './StudentStore';
import { terms } from './terms';

type Capabilities = typeof admissions &
  typeof attendanceReports &
  typeof checkIn &
  typeof classSelection &
  typeof englishActivities &
  typeof englishCourse &
  typeof environment &
  typeof fees &
  typeof grades &
  typeof guest &
  typeof lecturerSchedules &
  typeof lessonDetails &
  typeof lessons &
  typeof profiles &
  typeof schedules &
  typeof signOuts &
  typeof terms;

declare module './StudentStore' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface StudentStore extends Capabilities {}
}

// On the prototype each action is found and bound like one that stands in the class.
Object.assign(
  StudentStore.prototype,
  admissions,
  attendanceReports,
  checkIn,
  classSelection,
  englishActivities,
  englishCourse,
  environment,
  fees,
  grades,
  guest,
  lecturerSchedules,
  lessonDetails,
  lessons,
  profiles,
  schedules,
  signOuts,
  terms,
);

export { StudentStore };
