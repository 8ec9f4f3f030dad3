import type { EditBox } from '../../engine/index.ts';
import { post, readAnswer } from '../../framework/http.ts';
import { PLATFORM, platform, settings, tips } from '../../framework/index.ts';

/** ByteDance wants typed texts checked. One that the back-end flags disappears, unless the player has changed it meanwhile. */
export async function moderate(box: EditBox): Promise<void> {
  const { text } = box;
  if (!text || !platform.is(PLATFORM.ZJTD_MINIGAME)) return;
  const fields = { app_name: platform.getConfig()?.app_name ?? '', contents: text };
  const answer = readAnswer(await post(settings.gameRoot + 'common/toutiao/antidirt', fields));
  // a comma in the text may make several answers of it
  const isFlagged = answer?.status === 0 && Array.isArray(answer.data) && answer.data.some(Boolean);
  if (!isFlagged || box.text !== text) return;
  box.text = '**';
  tips.show('内容含有敏感字，请重新输入');
}
