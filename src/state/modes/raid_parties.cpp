// The two parties of a raid: the player's own, and the one that a friend lends.
#include "state/modes/raid_parties.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "api/tower/tower.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "state/roster/stat_math.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using SupportSlots = List<Ref<CommonRaidPartyAccessory>>;

template <class Match>
SupportSlots SlotsOf(const Ref<CommonRaidPartyTag>& tag, Match match) {
  auto slots = SupportSlots::Empty();
  if (!tag || tag->AccessoryArray.IsNull()) return slots;
  for (auto& slot : tag->AccessoryArray)
    if (slot && match(*slot)) slots.Add(slot);
  return slots;
}

bool HoldsAccessory(const CommonRaidPartyAccessory& slot) { return IsId(slot.AccessoryId); }

bool IsSlotReleased(const CommonRaidPartyTag& tag, const CommonRaidPartyAccessory& slot) {
  return UnitStats::IsAccessorySlotReleased(slot.SlotNo, tag.Rider->Level);
}

SupportSlots WornAccessories(const Ref<CommonRaidPartyTag>& tag) {
  return SlotsOf(tag, [&](auto& slot) { return HoldsAccessory(slot) && IsSlotReleased(*tag, slot); });
}

}  // namespace

Ref<CommonPartyInfo> RaidParties::GetRaidParty() {
  auto& parties = VeldenManager::state->roster->raidPartyList;
  return parties.Count() ? parties[0] : nullptr;
}

Ref<CommonPartyTag> RaidParties::CreatePartyTagInfo(const CommonTowerRegularTag& regularTagInfo) {
  auto rider = Owned::Rider(regularTagInfo.RiderId);
  auto tavrin = rider ? Owned::Tavrin(rider->MasterRiderCategoryId, regularTagInfo.TavrinId) : nullptr;
  return PartyRecords::CreatePartyTagInfo(0, rider, tavrin);
}

Ref<CommonPartyTag> RaidParties::AsPartyTag(const CommonRaidPartyTag& tag) {
  auto freeSkills = List<Ref<CommonPartyFreeSkill>>::Empty();
  if (!tag.FreeSkillListArray.IsNull())
    for (const auto& skill : tag.FreeSkillListArray)
      if (skill) freeSkills.Add(New<CommonPartyFreeSkill>(skill->SlotNo, skill->SkillType, skill->SkillId));
  return New<CommonPartyTag>(CommonPartyTag{
      .Order = tag.Order,
      .Rider = New<CommonPartyRider>(CommonPartyRider{.CategoryId = PersonOrSpeciesIn(tag.Rider->RiderId),
                                                      .RiderId = tag.Rider->RiderId,
                                                      .Level = tag.Rider->Level,
                                                      .SelectedActiveSkill = tag.Rider->SelectedActiveSkill}),
      .Tavrin = New<CommonPartyTavrin>(CommonPartyTavrin{.NickName = "",
                                                         .CategoryId = PersonOrSpeciesIn(tag.Tavrin->TavrinId),
                                                         .TavrinId = tag.Tavrin->TavrinId,
                                                         .Level = tag.Tavrin->Level,
                                                         .SelectedActiveSkill1 = tag.Tavrin->SelectedActiveSkill1,
                                                         .SelectedActiveSkill2 = tag.Tavrin->SelectedActiveSkill2}),
      .TagActiveSkill = tag.TagActiveSkill,
      .CityBless = tag.CityBless ? tag.CityBless->CityBlessId : "",
      .FreeSkillListArray = freeSkills.ToArray()});
}

String RaidParties::PersonOrSpeciesIn(const String& unitId) {
  Array<String> parts = unitId.Split("_");
  return parts.Count() > 1 ? parts[1] : "";
}

// ---- a support tag's accessories

Ref<CommonAllParameter> RaidParties::SupportAccessoryStats(const Ref<CommonRaidPartyTag>& tagInfo) {
  auto stats = New<CommonAllParameter>();
  for (auto& slot : WornAccessories(tagInfo)) {
    auto kind = MasterAccessory::Instance().Find(slot->AccessoryId);
    auto added = kind ? MasterAccessoryParameterTable::Instance().Get(kind->ParameterTable, slot->Level) : nullptr;
    stat_math::Raise(*stats, stat_math::StatsOf(added));
  }
  return stats;
}

List<String> RaidParties::SupportAccessorySkills(const Ref<CommonRaidPartyTag>& tagInfo) {
  auto ids = List<String>::Empty();
  for (auto& slot : WornAccessories(tagInfo))
    if (IsId(slot->PassiveSkill)) ids.Add(slot->PassiveSkill);
  return ids;
}

std::uint32_t RaidParties::SupportAccessorySlots(const Ref<CommonRaidPartyTag>& tagInfo) {
  if (!UnitStats::IsWholeTag(tagInfo)) return 0;
  auto released = SlotsOf(tagInfo, [&](auto& slot) { return IsSlotReleased(*tagInfo, slot); });
  return static_cast<std::uint32_t>(released.Count());
}

int RaidParties::CountSupportAccessories(const Ref<CommonRaidPartyTag>& tagInfo) {
  return SlotsOf(tagInfo, HoldsAccessory).Count();
}

int RaidParties::CountSupportAccessoriesInUse(const Ref<CommonRaidPartyTag>& tagInfo) {
  return WornAccessories(tagInfo).Count();
}

// ---- its passive skills

List<String> RaidParties::SupportRiderPassives(const Ref<CommonRaidPartyTag>& info) {
  return SkillLists::UsableRiderPassives(AsPartyTag(*info));
}
List<String> RaidParties::SupportTavrinPassives(const Ref<CommonRaidPartyTag>& info) {
  return SkillLists::UsableTavrinPassives(AsPartyTag(*info));
}
List<String> RaidParties::SupportTagPassives(const Ref<CommonRaidPartyTag>& info) {
  return SkillLists::UsableTagPassives(AsPartyTag(*info));
}
List<String> RaidParties::SupportRiderPowerPassives(const Ref<CommonRaidPartyTag>& info) {
  return SkillLists::UsableRiderPowerPassives(AsPartyTag(*info));
}
List<String> RaidParties::SupportTavrinPowerPassives(const Ref<CommonRaidPartyTag>& info) {
  return SkillLists::UsableTavrinPowerPassives(AsPartyTag(*info));
}

}  // namespace velden
