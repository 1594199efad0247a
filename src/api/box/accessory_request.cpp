#include "api/box/accessory_request.h"

#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "api/box/box_cache.h"
#include "api/party/party.h"
#include "api/shared/shared.h"
#include "api/shared/total_combat_power.h"

namespace velden {

Ref<RequestTask> AccessoryRequest::AccessorySetRequest(const List<Ref<CommonBoxAccessorySlot>>& accessoryList,
                                                       EnumPartyType partyType, std::uint32_t partySetNo,
                                                       std::uint32_t tagOrder, SetType setType) const {
  InputBoxAccessorySet input{.AccessoryInfoArray = accessoryList.ToArray(),
                             .SetType = static_cast<std::uint32_t>(setType),
                             .PartyType = static_cast<std::uint32_t>(partyType),
                             .PartySetNo = partySetNo,
                             .TagOrder = tagOrder};
  return MakeRequest<OutputBoxAccessorySet>(input);
}

Ref<RequestTask> AccessoryRequest::AccessoryLevelupRequest(std::uint32_t levelupType, const String& accessoryId,
                                                           const List<Ref<CommonAllItem>>& itemList) const {
  InputBoxAccessoryLevelup input{levelupType, accessoryId, itemList.ToArray()};
  return MakeRequest<OutputBoxAccessoryLevelup>(input, [results = _results](auto answer) {
    ApplyCombatPower(*answer);
    results->levelup = answer;
  });
}

Ref<RequestTask> AccessoryRequest::AccessorySkillLotteryRequest(const String& accessoryId,
                                                                const Array<String>& skillIdList,
                                                                const Ref<CommonAllItem>& item) const {
  InputBoxAccessorySkillBulk input{accessoryId, skillIdList, item};
  return MakeRequest<OutputBoxAccessorySkillBulk>(input, [results = _results](auto answer) {
    CheckAccessory(answer->Accessory);
    results->skillLottery = answer;
  });
}

Ref<RequestTask> AccessoryRequest::AccessorySellRequest(const List<Ref<CommonAllItem>>& sellItemList) const {
  return MakeRequest<OutputBoxAccessorySell>(InputBoxAccessorySell{sellItemList.ToArray()});
}
Ref<RequestTask> AccessoryRequest::AccessoryProtectRequest(const String& accessoryId, std::uint32_t location) const {
  return MakeRequest<OutputBoxAccessoryProtect>(InputBoxAccessoryProtect{accessoryId, location});
}
Ref<RequestTask> AccessoryRequest::AccessoryUnprotectRequest(const String& accessoryId, std::uint32_t location) const {
  return MakeRequest<OutputBoxAccessoryUnprotect>(InputBoxAccessoryUnprotect{accessoryId, location});
}

}  // namespace velden
