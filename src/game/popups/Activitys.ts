import { events, type Node, registerComponent, Sprite } from '../../engine/index.ts';
import { bms, ConfigName, config, EventName, fillList, PopupView, user } from '../../framework/index.ts';
import { watchVideo } from '../economy.ts';
import { type ActivityEntry, pictureOf, type ThemeEntry } from '../play.ts';
import { write } from '../ui/write.ts';

/** All themes, each with its next level. */
export class Activitys extends PopupView {
  declare list: Node;
  declare item: Node;
  declare btnClose: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    void fillList(this.list, this.item, this.rows(), (item, entry) => this.fill(item, entry));
  }

  private async rows(): Promise<ActivityEntry[]> {
    const hidden = bms.getList('hideTheme');
    return (await config.get<ActivityEntry[]>(ConfigName.ACTIVITY)).filter(({ id }) => !hidden.includes(id));
  }

  private fill(item: Node, entry: ActivityEntry): void {
    const part = (path: string) => item.find(path)!;
    const won = wonIn(entry.id);
    const isOpen = Number(entry.videounlock) === 0 || won !== undefined;
    write(part('CName'), entry.name);
    part('Picture').need(Sprite).picture = pictureOf({ pic: entry.picture });
    part('New').active = entry.tag === 1;
    part('Hot').active = entry.tag === 2;
    part('BtnPlay').active = isOpen;
    part('BtnGet').active = !isOpen;
    write(part('BtnPlay/PlayText'), `第${(won ?? 0) + 1}关`);
    this.bindTouchEndEvents(part('BtnPlay'), () => this.play(entry));
    this.bindTouchEndEvents(part('BtnGet'), async () => (await watchVideo('unlockactivity', { mode: entry.id })) && this.play(entry));
  }

  /** Begins with the next level of a theme, which is open from now on. When the list comes late, the player may have gone elsewhere. */
  private async play({ id, name, model }: ActivityEntry): Promise<void> {
    if (wonIn(id) === undefined) user.set('activity', [...user.get('activity'), { id, i: 0 }]);
    const levels = await config.get<ThemeEntry[]>(`config/${model}`);
    const won = wonIn(id)!;
    if (!this.isValid) return;
    user.setTempData('levelTheme', id);
    user.setTempData('levelThemeName', model);
    user.setTempData('levelThemeName2', name);
    user.setTempData('levelOrder', won);
    user.setTempData('levelID', levels[won % levels.length].id);
    events.emit(EventName.SHOW_LEVEL);
  }
}
registerComponent('Activitys', Activitys);

const wonIn = (id: number): number | undefined => user.get('activity').find(theme => theme.id === id)?.i;
