import { StepLevel } from '../../src/levelscript/common/kit/StepLevel.ts';
import type { ZezuzLevelBase } from '../../src/levelscript/common/ZezuzLevelBase.ts';

/** Where a play stands, for whoever mends its level: "scene 2, to do: salt > pan (open); lid > pan". Nothing for a level without a plan. */
export function standOf(level: ZezuzLevelBase): string {
  if (!(level instanceof StepLevel)) return '';
  const rows = level.rowsNow();
  const scene = level.plan.scenes.findIndex(({ moves }) => rows.some(row => moves?.includes(row.move))) + 1;
  const left = rows.filter(row => row.step && level.ledger.isLeft(row));
  const told = left.map(row => `${row.boxes}${row.move.on ? ` > ${row.move.on}` : ''}${level.ledger.isOpen(row) ? ' (open)' : ''}`);
  return rows.length ? `scene ${scene}, to do: ${told.join('; ') || 'nothing'}` : 'a scene without moves';
}
