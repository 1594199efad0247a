// The calls that equip, improve, sell and protect accessories. Except for protection, the player's accessories and
// items change only with the Refresh that follows, which must ask for the items.
#pragma once
#include "basics/id.h"
#include "engine/values/enums.h"
#include "net/call.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonAllItem;
struct CommonBoxAccessorySlot;
struct OutputBoxAccessoryLevelup;
struct OutputBoxAccessorySell;
struct OutputBoxAccessorySet;
struct OutputBoxAccessorySkillBulk;

VELDEN_ENUM(EquipAction, NORMAL, AUTO, RESET, PARTY_EDIT_AUTO, PARTY_COPY = 6)

struct AccessoryRequest {
  // Changes these slots of one tag; the id NoId empties a slot.
  static Call<OutputBoxAccessorySet> Equip(const List<Ref<CommonBoxAccessorySlot>>& slots, EnumPartyType partyType,
                                           std::uint32_t partySetNo, std::uint32_t tagOrder, EquipAction equipAction);
  // `materialKind` 1: the materials are items; 2: they are accessories.
  static Call<OutputBoxAccessoryLevelup> LevelUp(std::uint32_t materialKind, const String& accessoryId,
                                                 const List<Ref<CommonAllItem>>& materials);
  // Redraws the passive skill until it is one of `skillIds`, or `item` is used up.
  static Call<OutputBoxAccessorySkillBulk> ChangeSkill(const String& accessoryId, const Array<String>& skillIds,
                                                       const Ref<CommonAllItem>& item);
  static Call<OutputBoxAccessorySell> Sell(const List<Ref<CommonAllItem>>& accessories);
  // `location` is the AccessoryMenu of the screen.
  static Ref<AnyCall> SetProtected(const String& accessoryId, bool isProtected, std::uint32_t location);
};

}  // namespace velden
