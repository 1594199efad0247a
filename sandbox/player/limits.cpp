#include "sandbox/player/limits.h"

#include "master/items/materials.h"
#include "sandbox/rule.h"
#include "state/economy/holding_limits.h"

namespace velden::sandbox {
namespace {

std::uint32_t PouchSize(const Player& player) {
  std::uint32_t added = 0;
  for (auto& expansion : MasterItemAccessoryPouchExpansion::Instance().Records())
    added += expansion.ExpandAmount * player.AmountOf(EnumItemType::ACCESSORY_POUCH_EXPANSION, expansion.Id);
  return ConstantOf(EnumDefine::ACCESSORY_AMOUNT_MAX) +
         std::min(added, ConstantOf(EnumDefine::ACCESSORY_AMOUNT_MAX_EXPANSION));
}

}  // namespace

std::uint32_t RoomFor(const Player& player, EnumItemType type, const String& id) {
  bool isAccessory = type == EnumItemType::ACCESSORY;
  std::uint32_t most = isAccessory ? PouchSize(player) : HoldingLimit(type, id);
  std::uint32_t held = isAccessory ? player.accessories.Count() : player.AmountOf(type, id);
  return most - std::min(held, most);
}

}  // namespace velden::sandbox
