import { adapters } from '../Platform.ts';
import { AndroidPlatform } from './AndroidPlatform.ts';
import { DevPlatform } from './DevPlatform.ts';
import { H5ZYPlatform } from './H5ZYPlatform.ts';
import { IosPlatform } from './IosPlatform.ts';

/** Browsers, and the hosts and apps that show the game as a page. */
Object.assign(adapters, {
  DEV: DevPlatform,
  H5_ZY: H5ZYPlatform,
  ANDROID: AndroidPlatform,
  IOS: IosPlatform,
} satisfies typeof adapters);
