// What the player does with accessories, as requests behind the mini indicator. What the servers have done is written
// into the caches as soon as they say so: where only the refresh fails, nothing that is gone is offered again.
#pragma once
#include "api/box/accessory_request.h"
#include "engine/objects/ptr.h"
#include "engine/objects/task.h"
#include "roster/accessories/materials.h"
#include "state/roster/tag_place.h"

namespace velden {

// False: it failed, and the player has been told.
struct AccessoryActions {
  // Without changes nothing is sent.
  static TaskOf<bool> Equip(TagPlace place, List<Ref<CommonBoxAccessorySlot>> changes, EquipAction equipAction);
  static TaskOf<RunOutcome> SetProtected(String accessoryId, bool isProtected, AccessoryMenu menuType);
  static TaskOf<CallOutcome<OutputBoxAccessoryLevelup>> LevelUp(Ref<CommonBoxAccessory> target,
                                                                AccessoryMaterials materials);
  static TaskOf<CallOutcome<OutputBoxAccessorySkillBulk>> ChangeSkill(Ref<CommonBoxAccessory> target,
                                                                      std::uint32_t itemCount);
  static TaskOf<RunOutcome> Sell(AccessoryMaterials materials);
};

}  // namespace velden
