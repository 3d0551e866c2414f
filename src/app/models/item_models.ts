import { Model } from '../../plugins/model';

/** One entry of a list that the server sent, each kind under a name of its own. */
export class InventoryModel extends Model {}
export class LandModel extends Model {}
export class BattleModel extends Model {}
export class QuestModel extends Model {}
export class ProfileModel extends Model {}
