// The calls that equip, improve, sell and protect accessories. The player's accessories and items change only with the
// Refresh that follows, which must ask for the items.
#pragma once
#include "engine/values/enums.h"
#include "net/request_task.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonAllItem;
struct CommonBoxAccessorySlot;
struct OutputBoxAccessoryLevelup;
struct OutputBoxAccessorySkillBulk;

VELDEN_ENUM(AccessoryRequest_SetType, NORMAL, AUTO, RESET, PARTY_EDIT_AUTO, PARTY_COPY = 6)

class AccessoryRequest {
 public:
  using SetType = AccessoryRequest_SetType;

  // Changes these slots of one tag; the id "なし" empties a slot.
  Ref<RequestTask> AccessorySetRequest(const List<Ref<CommonBoxAccessorySlot>>& accessoryList, EnumPartyType partyType,
                                       std::uint32_t partySetNo, std::uint32_t tagOrder, SetType setType) const;
  // `levelupType` 1: the materials are items; 2: they are accessories.
  Ref<RequestTask> AccessoryLevelupRequest(std::uint32_t levelupType, const String& accessoryId,
                                           const List<Ref<CommonAllItem>>& itemList) const;
  // Draws the passive skill anew until it is one of `skillIdList`, or `item` is used up.
  Ref<RequestTask> AccessorySkillLotteryRequest(const String& accessoryId, const Array<String>& skillIdList,
                                                const Ref<CommonAllItem>& item) const;
  Ref<RequestTask> AccessorySellRequest(const List<Ref<CommonAllItem>>& sellItemList) const;
  // `location` is the Accessory_MENU_TYPE of the screen.
  Ref<RequestTask> AccessoryProtectRequest(const String& accessoryId, std::uint32_t location) const;
  Ref<RequestTask> AccessoryUnprotectRequest(const String& accessoryId, std::uint32_t location) const;

  const Ref<OutputBoxAccessoryLevelup>& LevelupResult() const { return _results->levelup; }
  const Ref<OutputBoxAccessorySkillBulk>& SkillLotteryResult() const { return _results->skillLottery; }

 private:
  struct Results {  // an answer may come when nobody waits for it any more
    Ref<OutputBoxAccessoryLevelup> levelup;
    Ref<OutputBoxAccessorySkillBulk> skillLottery;
  };
  Ref<Results> _results = New<Results>();
};

}  // namespace velden
