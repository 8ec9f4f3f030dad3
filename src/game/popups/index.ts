/** Makes the views of all popups known to their prefabs. */
import './Activitys.ts';
import './Evaluate.ts';
import './EvaluateWord.ts';
import './Fail.ts';
import './FeedBack.ts';
import './GetActivityTips.ts';
import './GetHandTips.ts';
import './GetHeart.ts';
import './GetTime.ts';
import './GetTips.ts';
import './Gift.ts';
import './Orders.ts';
import './Ready.ts';
import './Revive.ts';
import './Setting.ts';
import './Success.ts';
import './UnlockMenu.ts';
