/** Makes the views of all popups known to their prefabs. */
import '../ui/index.ts';
import './GetHeart.ts';
import './Fail.ts';
import './Ready.ts';
import './Revive.ts';
import './Success.ts';
import './UnlockMenu.ts';
