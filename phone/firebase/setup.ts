import { putAccounts } from '../../local-cloud/emulators';
import { sampleAccounts } from '../../local-cloud/sampleSchool';

/** Lets the people of the sample school sign in on the emulators. */
export default () => putAccounts(sampleAccounts());
