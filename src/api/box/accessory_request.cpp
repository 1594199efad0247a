#include "api/box/accessory_request.h"

#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "api/box/box_cache.h"
#include "api/party/party.h"
#include "api/shared/item.h"
#include "api/shared/total_combat_power.h"
#include "state/roster/owned.h"

namespace velden {

Call<OutputBoxAccessorySet> AccessoryRequest::Equip(const List<Ref<CommonBoxAccessorySlot>>& slots,
                                                    EnumPartyType partyType, std::uint32_t partySetNo,
                                                    std::uint32_t tagOrder, EquipAction equipAction) {
  return MakeCall<OutputBoxAccessorySet>(InputBoxAccessorySet{.SlotsArray = slots.ToArray(),
                                                              .EquipAction = static_cast<std::uint32_t>(equipAction),
                                                              .PartyType = static_cast<std::uint32_t>(partyType),
                                                              .PartySetNo = partySetNo,
                                                              .TagOrder = tagOrder});
}

Call<OutputBoxAccessoryLevelup> AccessoryRequest::LevelUp(std::uint32_t materialKind, const String& accessoryId,
                                                          const List<Ref<CommonAllItem>>& materials) {
  return MakeCall<OutputBoxAccessoryLevelup>(InputBoxAccessoryLevelup{materialKind, accessoryId, materials.ToArray()},
                                             ApplyCombatPower<OutputBoxAccessoryLevelup>);
}

Call<OutputBoxAccessorySkillBulk> AccessoryRequest::ChangeSkill(const String& accessoryId,
                                                                const Array<String>& skillIds,
                                                                const Ref<CommonAllItem>& item) {
  return MakeCall<OutputBoxAccessorySkillBulk>(InputBoxAccessorySkillBulk{accessoryId, skillIds, item},
                                               [](const auto& answer) { CheckAccessory(answer->Accessory); });
}

Call<OutputBoxAccessorySell> AccessoryRequest::Sell(const List<Ref<CommonAllItem>>& accessories) {
  return MakeCall<OutputBoxAccessorySell>(InputBoxAccessorySell{accessories.ToArray()});
}

Ref<AnyCall> AccessoryRequest::SetProtected(const String& accessoryId, bool isProtected, std::uint32_t location) {
  auto apply = [accessoryId, isProtected](const auto& answer) {
    CheckWhole(answer);
    if (auto accessory = Owned::Accessory(accessoryId)) accessory->IsProtected = isProtected;
  };
  if (isProtected)
    return MakeAnyCall<OutputBoxAccessoryProtect>(InputBoxAccessoryProtect{accessoryId, location}, apply);
  return MakeAnyCall<OutputBoxAccessoryUnprotect>(InputBoxAccessoryUnprotect{accessoryId, location}, apply);
}

}  // namespace velden
