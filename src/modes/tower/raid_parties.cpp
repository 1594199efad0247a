// The two parties of a raid: the player's own, and the one that a friend lends.
#include "api/party/party.h"
#include "api/shared/shared.h"
#include "api/tower/raid.h"
#include "frame/state/velden_manager.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "modes/tower/tower_common.h"
#include "roster/party/party_common.h"
#include "roster/party/table_lookups.h"

namespace velden {
namespace {

// Those in slots that the rider's level has opened.
std::vector<Ref<CommonRaidPartyAccessory>> WornAccessories(const Ref<CommonRaidPartyTag>& tag) {
  std::vector<Ref<CommonRaidPartyAccessory>> worn;
  if (!tag || tag->AccessoryArray.IsNull()) return worn;
  for (const auto& accessory : tag->AccessoryArray) {
    if (!accessory || !Utility::CheckExistIDValue(accessory->AccessoryId)) continue;
    auto frame = MasterAccessorySlotFrame::Instance().Get(accessory->SlotNo);
    if (frame && frame->Level <= tag->Rider->Level) worn.push_back(accessory);
  }
  return worn;
}

}  // namespace

String TowerCommon::FirstTowerId() { return state->TowerList.Count() ? state->TowerList[0] : ""; }

Ref<CommonPartyInfo> TowerCommon::GetRaidParty() { return VeldenManager::GetRaidParty(); }

// TODO: rate rider and tavrin by the tower's ability rate, and add the regular-tag bonus.
Ref<CommonAllParameter> TowerCommon::GetRaidTagParam(const String&, const Ref<CommonPartyTag>& tagInfo,
                                                     bool isExcludeCityBless, bool isExcludeAccessory, bool) {
  return PartyCommon::GetTagParam(tagInfo, isExcludeCityBless, isExcludeAccessory);
}

// TODO: rate rider and tavrin by the tower's ability rate, and add the regular-tag bonus.
Ref<CommonAllParameter> TowerCommon::GetRaidSupportTagParam(const String&, const Ref<CommonRaidPartyTag>& tagInfo) {
  const CommonRaidPartyRider& rider = *tagInfo->Rider;
  const CommonRaidPartyTavrin& tavrin = *tagInfo->Tavrin;
  const auto bless = tagInfo->CityBless ? *tagInfo->CityBless : CommonRaidPartyCityBless{};
  auto stats = PartyCommon::GetTagParam(rider.RiderId, rider.Level, rider.TrustLevel, rider.PotentialLevel,
                                        tavrin.TavrinId, tavrin.Level, tavrin.ProficiencyLevel,
                                        Utility::CheckExistIDValue(bless.CityBlessId), bless.CityBlessId, bless.Level);
  for (const auto& accessory : WornAccessories(tagInfo)) {
    auto kind = MasterAccessory::Instance().Get(accessory->AccessoryId);
    auto added = kind ? MasterAccessoryParameterTable::Instance().Get(kind->ParameterTable, accessory->Level) : nullptr;
    if (!added) continue;
    stats->Vitality += added->Vitality;
    stats->Attack += added->Attack;
    stats->Defense += added->Defense;
    stats->Intelligence += added->Intelligence;
    stats->Speed += added->Speed;
  }
  return stats;
}

std::uint32_t TowerCommon::GetRaidTagCombatPower(const String& mstTowerId, const Ref<CommonPartyTag>& tagInfo) {
  return PartyCommon::GetCombatPower(*GetRaidTagParam(mstTowerId, tagInfo));
}

std::uint32_t TowerCommon::GetRaidPartyCombatPower(const String& mstTowerId,
                                                   const Array<Ref<CommonPartyTag>>& tagListArray) {
  if (tagListArray.IsNull()) return 0;
  std::uint32_t power = 0;
  for (const auto& tag : tagListArray)
    if (PartyCommon::IsTagSetting(tag)) power += GetRaidTagCombatPower(mstTowerId, tag);
  return power;
}

std::uint32_t TowerCommon::GetRaidSupportTagCombatPower(const String& mstTowerId,
                                                        const Ref<CommonRaidPartyTag>& tagInfo) {
  return PartyCommon::GetCombatPower(*GetRaidSupportTagParam(mstTowerId, tagInfo));
}

List<String> TowerCommon::GetRaidSupportTagAccessoryPassiveSkillList(const Ref<CommonRaidPartyTag>& tagInfo) {
  auto ids = List<String>::Empty();
  for (const auto& accessory : WornAccessories(tagInfo))
    if (Utility::CheckExistIDValue(accessory->PassiveSkill)) ids.Add(accessory->PassiveSkill);
  return ids;
}

Ref<CommonPartyTag> TowerCommon::ConvertRaidPartyTagToCommonPartyTag(const CommonRaidPartyTag& tag) {
  auto freeSkills = List<Ref<CommonPartyFreeSkill>>::Empty();
  if (!tag.FreeSkillListArray.IsNull())
    for (const auto& skill : tag.FreeSkillListArray)
      if (skill) freeSkills.Add(New<CommonPartyFreeSkill>(skill->SlotNo, skill->SkillType, skill->SkillId));
  return New<CommonPartyTag>(CommonPartyTag{
      .Order = tag.Order,
      .Rider = New<CommonPartyRider>(CommonPartyRider{.CategoryId = CategoryIdIn(tag.Rider->RiderId),
                                                      .RiderId = tag.Rider->RiderId,
                                                      .Level = tag.Rider->Level,
                                                      .SelectedActiveSkill = tag.Rider->SelectedActiveSkill}),
      .Tavrin = New<CommonPartyTavrin>(CommonPartyTavrin{.NickName = "",
                                                         .CategoryId = CategoryIdIn(tag.Tavrin->TavrinId),
                                                         .TavrinId = tag.Tavrin->TavrinId,
                                                         .Level = tag.Tavrin->Level,
                                                         .SelectedActiveSkill1 = tag.Tavrin->SelectedActiveSkill1,
                                                         .SelectedActiveSkill2 = tag.Tavrin->SelectedActiveSkill2}),
      .TagActiveSkill = tag.TagActiveSkill,
      .CityBless = tag.CityBless ? tag.CityBless->CityBlessId : "",
      .FreeSkillListArray = freeSkills.ToArray()});
}

String TowerCommon::CategoryIdIn(const String& unitId) {
  Array<String> parts = unitId.Split("_");
  return parts.Count() > 1 ? parts[1] : "";
}

}  // namespace velden
