import { Component, machine, type Node, registerComponent, type Size, Sprite, type Texture } from '../../engine/index.ts';
import { SHARED_TIPS_FOLDER, tipPictureAddress } from './assetSpec.ts';
import { _downloadSpriteFrame } from './downloads.ts';
import { below } from './labels.ts';

/** At the root of a tip sheet: fits its content into a box and fetches the pictures that its nodes are named after. */
export class ZezuzLevelTips extends Component {
  static override readonly properties: readonly string[] = ['folder', 'tipsSize', 'tipLevelId'];

  /** Where the pictures lie. */
  folder = '';
  /** With 0 x 0 the content keeps its size, and each picture is fitted into it. */
  tipsSize = { width: 650, height: 650 };
  /** Set by who opens a sheet that has one picture for each of many levels, here or as a field of the sheet's node. */
  tipLevelId?: number | string;
  private readonly pictures = new Map<string, Promise<Texture>>();

  override onLoad(): void {
    const content = this.node.child('node') ?? this.node.children[0];
    if (this.tipsSize.width) fit(content, this.tipsSize);
    this.autoSetAssetName(content);
    for (const node of below(this.node)) {
      const sprite = node.get(Sprite);
      if (sprite?.enabled && !sprite.frame && !sprite.picture) void this.loadPicture(sprite, content);
    }
  }

  override onDestroy(): void {
    for (const picture of this.pictures.values()) picture.then(texture => texture.release()).catch(() => {});
  }

  private autoSetAssetName(picture: Node): void {
    const id = this.tipLevelId ?? Reflect.get(this.node, 'tipLevelId');
    if (id === undefined) return;
    if (Number(id) < -20000) this.folder = SHARED_TIPS_FOLDER;
    picture.name = String(id);
  }

  private async loadPicture(sprite: Sprite, content: Node): Promise<void> {
    const address = tipPictureAddress(sprite.node.name, this.folder);
    const picture = this.pictures.get(address) ?? _downloadSpriteFrame(address);
    this.pictures.set(address, picture);
    try {
      const texture = await picture;
      if (!sprite.isValid) return;
      sprite.frame = { texture };
      if (!this.tipsSize.width) fit(sprite.node, content);
    } catch (error) {
      machine.failed(error);
    }
  }
}

function fit(node: Node, { width, height }: Size): void {
  node.scale = Math.min(width / node.width, height / node.height);
}
registerComponent('ZezuzLevelTips', ZezuzLevelTips);
