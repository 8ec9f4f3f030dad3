import './platforms/pages.ts';
import { Button } from '../engine/index.ts';
import { SoundName } from './Constant.ts';
import { sound } from './Sound.ts';

export * from './Bms.ts';
export * from './ChallengeHttp.ts';
export * from './Config.ts';
export * from './Constant.ts';
export * from './LocalStorage.ts';
export * from './language.ts';
export * from './Platform.ts';
export * from './platforms/Adapter.ts';
export * from './platforms/AdRequests.ts';
export * from './Report.ts';
export * from './Sound.ts';
export * from './settings.ts';
export * from './User.ts';
export * from './Utils.ts';
export * from './ui/fillList.ts';
export * from './ui/Popup.ts';
export * from './ui/PopupView.ts';
export * from './ui/raiseShield.ts';
export * from './ui/Tips.ts';
export * from './ui/Toggles.ts';
export * from './ui/ViewBase.ts';
export * from './ui/withPictures.ts';

Button.clicked = () => void sound.playSound(SoundName.CLICK);
