// What the player does with accessories, as requests behind the mini indicator. The caches take over each change as
// soon as the servers confirm it, so nothing that is gone is offered again if only the refresh fails.
#pragma once
#include "api/box/accessory_request.h"
#include "engine/objects/ptr.h"
#include "engine/objects/task.h"
#include "roster/accessories/materials.h"
#include "state/roster/tag_place.h"

namespace velden {

// False if it failed; the player has been told.
struct AccessoryActions {
  // Sends nothing if there are no changes.
  static TaskOf<bool> Equip(TagPlace place, List<Ref<CommonBoxAccessorySlot>> changes, EquipAction equipAction);
  static TaskOf<RunOutcome> SetProtected(String accessoryId, bool isProtected, AccessoryMenu menuType);
  static TaskOf<CallOutcome<OutputBoxAccessoryLevelup>> LevelUp(Ref<CommonBoxAccessory> target,
                                                                AccessoryMaterials materials);
  static TaskOf<CallOutcome<OutputBoxAccessorySkillBulk>> ChangeSkill(Ref<CommonBoxAccessory> target,
                                                                      std::uint32_t itemCount);
  static TaskOf<RunOutcome> Sell(AccessoryMaterials materials);
};

}  // namespace velden
