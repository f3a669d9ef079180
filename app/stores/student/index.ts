import { admissions } from './admissions';
import { attendanceReports } from './attendanceReports';
import { englishActivities } from './englishActivities';
import { englishCourse } from './englishCourse';
import { environment } from './environment';
import { fees } from './fees';
import { grades } from './grades';
import { guest } from './guest';
import { profiles } from './profiles';
import { signOuts } from './signOut';
import { StudentStore } from './StudentStore';

type Capabilities = typeof admissions &
  typeof attendanceReports &
  typeof englishActivities &
  typeof englishCourse &
  typeof environment &
  typeof fees &
  typeof grades &
  typeof guest &
  typeof profiles &
  typeof signOuts;

declare module './StudentStore' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface StudentStore extends Capabilities {}
}

// On the prototype each action is found and bound like one that stands in the class.
Object.assign(
  StudentStore.prototype,
  admissions,
  attendanceReports,
  englishActivities,
  englishCourse,
  environment,
  fees,
  grades,
  guest,
  profiles,
  signOuts,
);

export { StudentStore };
