/** Makes the parts that screens and popups share known to their prefabs. */
import './Coin.ts';
import './Fit.ts';
import './Heart.ts';
import './UrgeUpdate.ts';
