/** Makes the views of all popups known to their prefabs. */
import '../ui/index.ts';
import './GetHeart.ts';
