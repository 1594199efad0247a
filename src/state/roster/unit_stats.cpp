#include "state/roster/unit_stats.h"

#include <cmath>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "api/shared/stats.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/cities/cities.h"
#include "master/ranking/combat_power.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "state/home/city_bless_info.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/stat_math.h"

namespace velden {
namespace {

using namespace stat_math;

// Rows are points of a curve: between two of them a stat rises evenly.
template <class Growth>
Stats StatsAt(const String& id, std::uint32_t level) {
  const typename Growth::Record *base = nullptr, *next = nullptr;
  for (auto& row : Growth::Instance().GetListOrNone(id)) {
    if (row.Level <= level)
      base = &row;
    else if (!next)
      next = &row;
  }
  if (!base) return {};
  Stats stats = StatsOf(*base);
  if (!next) return stats;
  const Stats above = StatsOf(*next);
  for (auto& kind : StatKinds)
    stats.*kind.value += UnitStats::GainBetween(stats.*kind.value, above.*kind.value, base->Level, next->Level, level);
  return stats;
}

Stats StatsAt(const Ref<MasterTavrinRecord>& tavrin, std::uint32_t level) {
  return tavrin ? StatsAt<MasterTavrinLevelEffect>(tavrin->MasterTavrinLevelEffectId, level) : Stats{};
}

bool IsFilled(const CommonBoxAccessorySlot& slot) { return IsId(slot.AccessoryId); }

template <class Match>
std::uint32_t CountSlots(const Ref<CommonPartyTag>& tag, Match match) {
  if (!tag || tag->AccessoryArray.IsNull()) return 0;
  std::uint32_t count = 0;
  for (auto& slot : tag->AccessoryArray)
    if (match(*slot)) ++count;
  return count;
}

}  // namespace

std::uint32_t UnitStats::GainBetween(std::uint32_t baseParam, std::uint32_t nextParam, std::uint32_t baseLevel,
                                     std::uint32_t nextLevel, std::uint32_t currentLevel) {
  if (nextLevel <= baseLevel || currentLevel <= baseLevel) return 0;
  double perLevel = (static_cast<double>(nextParam) - baseParam) / (nextLevel - baseLevel);
  return ToStat(std::floor(perLevel * (currentLevel - baseLevel)));
}

Ref<CommonAllParameter> UnitStats::RiderStats(const String& masterRiderId, std::uint32_t level, bool excludesTrust,
                                              bool excludesPotential) {
  if (auto owned = Owned::Rider(masterRiderId))
    return RiderStatsWith(masterRiderId, level, owned->Trust, owned->PotentialLevel, excludesTrust, excludesPotential);
  auto rider = RowOf<MasterRider>(masterRiderId);
  return New<Stats>(rider ? StatsAt<MasterRiderLevelEffect>(rider->MasterRiderLevelEffectId, level) : Stats{});
}

Ref<CommonAllParameter> UnitStats::RiderStatsWith(const String& masterRiderId, std::uint32_t level, std::uint32_t trust,
                                                  std::uint32_t potentialLevel, bool excludesTrust,
                                                  bool excludesPotential) {
  auto rider = RowOf<MasterRider>(masterRiderId);
  if (!rider) return New<Stats>();
  auto stats = New<Stats>(StatsAt<MasterRiderLevelEffect>(rider->MasterRiderLevelEffectId, level));
  if (!excludesTrust) Raise(*stats, *TrustStats(rider->MasterRiderCategoryId, trust));
  if (!excludesPotential) Raise(*stats, *PotentialStats(potentialLevel));
  return stats;
}

Ref<CommonAllParameter> UnitStats::TrustStats(const String& personId, std::uint32_t trustLevel) {
  auto stats = New<Stats>();
  auto person = RowOf<MasterRiderCategory>(personId);
  if (!person) return stats;
  for (auto& row : MasterRiderTrust::Instance().GetListOrNone(person->TrustId))
    if (row.TrustLevel <= trustLevel) Raise(*stats, StatsOf(row));
  return stats;
}

Ref<CommonAllParameter> UnitStats::PotentialStats(std::uint32_t potentialLevel) {
  return New<Stats>(StatsOf(MasterRiderPotentialTable::Instance().Get(potentialLevel)));
}

Ref<CommonAllParameter> UnitStats::TavrinStats(const String& masterTavrinId, std::uint32_t level,
                                               bool excludesProficiency) {
  auto tavrin = RowOf<MasterTavrin>(masterTavrinId);
  auto stats = New<Stats>(StatsAt(tavrin, level));
  if (!tavrin || excludesProficiency) return stats;
  if (auto proficiency = Owned::Proficiency(ProficiencySpeciesOf(tavrin->MasterTavrinCategoryId)))
    Raise(*stats, StatsOf(proficiency->Param));
  return stats;
}

Ref<CommonAllParameter> UnitStats::TavrinStatsWith(const String& masterTavrinId, std::uint32_t level,
                                                   std::uint32_t proficiencyLevel, bool excludesProficiency) {
  auto tavrin = RowOf<MasterTavrin>(masterTavrinId);
  auto stats = New<Stats>(StatsAt(tavrin, level));
  if (tavrin && !excludesProficiency)
    Raise(*stats, *ProficiencyStats(ProficiencySpeciesOf(tavrin->MasterTavrinCategoryId), proficiencyLevel));
  return stats;
}

String UnitStats::ProficiencySpeciesOf(const String& speciesId) {
  auto species = RowOf<MasterTavrinCategory>(speciesId);
  bool isShared = species && IsId(species->ProficiencyReferenceCategory);
  return isShared ? species->ProficiencyReferenceCategory : speciesId;
}

Ref<CommonAllParameter> UnitStats::ProficiencyStats(const String& speciesId, std::uint32_t proficiencyLevel) {
  auto species = RowOf<MasterTavrinCategory>(ProficiencySpeciesOf(speciesId));
  if (!species) return New<Stats>();
  return New<Stats>(
      StatsOf(MasterTavrinProficiency::Instance().Get(species->MasterTavrinProficiencyId, proficiencyLevel)));
}

Ref<CommonAllParameter> UnitStats::BlessingStats(const String& cityBlessId, std::uint32_t rank) {
  if (rank > 0) return New<Stats>(StatsOf(MasterCityBless::Instance().Get(cityBlessId, rank)));
  auto bless = Owned::CityBless(cityBlessId);
  return New<Stats>(bless ? StatsOf(bless->Parameter) : Stats{});
}

std::uint32_t UnitStats::GetCityBlessRank(const String& cityBlessId, std::uint32_t totalLevel) {
  auto reached = CityBlessInfo::RankReached(cityBlessId, totalLevel);
  return reached ? reached->Rank : 1;
}

std::uint32_t UnitStats::GetCityBlessItemCount(const String& cityBlessId) {
  auto bless = Owned::CityBless(cityBlessId);
  return bless ? bless->ItemAmount : 0;
}

bool UnitStats::IsCityBlessActive(const String& cityBlessId) {
  auto bless = Owned::CityBless(cityBlessId);
  return bless && bless->IsActive;
}

bool UnitStats::IsAccessorySlotReleased(std::uint32_t slotNo, std::uint32_t riderLevel) {
  auto frame = MasterAccessorySlotFrame::Instance().Get(slotNo);
  return frame && riderLevel >= frame->Level;
}

Ref<CommonAllParameter> UnitStats::StatsOfAccessories(const Ref<CommonPartyTag>& tagInfo, bool onlyOpenSlots) {
  auto stats = New<Stats>();
  if (!tagInfo || tagInfo->AccessoryArray.IsNull()) return stats;
  for (auto& slot : tagInfo->AccessoryArray) {
    if (!IsFilled(*slot) || (onlyOpenSlots && !IsAccessorySlotReleased(slot->SlotNo, tagInfo->Rider->Level))) continue;
    auto accessory = Owned::Accessory(slot->AccessoryId);
    auto kind = accessory ? MasterAccessory::Instance().Find(accessory->MasterAccessoryId) : nullptr;
    if (!kind) continue;
    Raise(*stats, StatsOf(MasterAccessoryParameterTable::Instance().Get(kind->ParameterTable, accessory->Level)));
  }
  return stats;
}

std::uint32_t UnitStats::GetAccessorySlotMax() { return ConstantOf(EnumDefine::ACCESSORY_SLOT_MAX); }

std::uint32_t UnitStats::CountOpenAccessorySlots(const Ref<CommonPartyTag>& tagInfo) {
  if (!IsWholeTag(tagInfo)) return 0;
  return CountSlots(tagInfo, [&](auto& slot) { return IsAccessorySlotReleased(slot.SlotNo, tagInfo->Rider->Level); });
}

std::uint32_t UnitStats::CountAccessories(const Ref<CommonPartyTag>& tagInfo) { return CountSlots(tagInfo, IsFilled); }

std::uint32_t UnitStats::CountActiveAccessories(const Ref<CommonPartyTag>& tagInfo) {
  if (!IsWholeTag(tagInfo)) return 0;
  return CountSlots(tagInfo, [&](auto& slot) {
    return IsFilled(slot) && IsAccessorySlotReleased(slot.SlotNo, tagInfo->Rider->Level);
  });
}

bool UnitStats::IsWornInParty(EnumPartyType partyType, std::uint32_t partySetNo,
                              const Array<Ref<CommonPartyEquippedPartyAccessory>>& equippedArray) {
  return !equippedArray.IsNull() && equippedArray.Any([&](auto& place) {
    return place->Type == static_cast<std::uint32_t>(partyType) && place->SetNo == partySetNo;
  });
}

template <class Tag>
bool UnitStats::IsWholeTag(const Ref<Tag>& tagInfo) {
  return tagInfo && tagInfo->Rider && IsId(tagInfo->Rider->RiderId) && tagInfo->Tavrin &&
         IsId(tagInfo->Tavrin->TavrinId);
}
template bool UnitStats::IsWholeTag(const Ref<CommonPartyTag>&);
template bool UnitStats::IsWholeTag(const Ref<CommonRaidPartyTag>&);

Ref<CommonAllParameter> UnitStats::TagStats(const Ref<CommonPartyTag>& tagInfo, bool excludesBlessing,
                                            bool excludesAccessories) {
  const CommonPartyTag& tag = *tagInfo;
  auto stats = TagStats(tag.Rider->RiderId, tag.Rider->Level, tag.Tavrin->TavrinId, tag.Tavrin->Level);
  if (!excludesBlessing && IsId(tag.CityBless)) Raise(*stats, *BlessingStats(tag.CityBless, 0));
  if (!excludesAccessories) Raise(*stats, *StatsOfAccessories(tagInfo, true));
  return stats;
}

Ref<CommonAllParameter> UnitStats::TagStats(const String& riderId, std::uint32_t riderLevel, const String& tavrinId,
                                            std::uint32_t tavrinLevel) {
  return TagStatsOf(*RiderStats(riderId, riderLevel), *TavrinStats(tavrinId, tavrinLevel, false));
}

Ref<CommonAllParameter> UnitStats::TagStats(const String& riderId, std::uint32_t riderLevel, std::uint32_t riderTrust,
                                            std::uint32_t riderPotential, const String& tavrinId,
                                            std::uint32_t tavrinLevel, std::uint32_t tavrinProficiencyLevel,
                                            bool hasBlessing, const String& cityBlessId, std::uint32_t cityBlessLv) {
  auto stats = TagStatsOf(*RiderStatsWith(riderId, riderLevel, riderTrust, riderPotential),
                          *TavrinStatsWith(tavrinId, tavrinLevel, tavrinProficiencyLevel, false));
  if (hasBlessing) Raise(*stats, *BlessingStats(cityBlessId, cityBlessLv));
  return stats;
}

std::uint32_t UnitStats::GetCombatPower(const CommonAllParameter& param) {
  std::uint32_t power = 0;
  for (auto& kind : StatKinds)
    if (auto weight = MasterCombatPower::Instance().Get(static_cast<std::uint32_t>(kind.type)))
      power += ToStat(std::ceil(static_cast<double>(weight->Coef) * (param.*kind.value) / 10000.0));
  return power;
}

std::uint32_t UnitStats::GetCombatPower(const Array<Ref<CommonPartyTag>>& tagListArray) {
  if (tagListArray.IsNull()) return 0;
  std::uint32_t power = 0;
  for (auto& tag : tagListArray)
    if (IsWholeTag(tag) && !tag->Rider->CategoryId.IsNull() && !tag->Tavrin->CategoryId.IsNull())
      power += GetTagCombatPower(tag);
  return power;
}

std::uint32_t UnitStats::GetTagCombatPower(const Ref<CommonPartyTag>& tagInfo, bool excludesBlessing,
                                           bool excludesAccessories) {
  return IsWholeTag(tagInfo) ? GetCombatPower(*TagStats(tagInfo, excludesBlessing, excludesAccessories)) : 0;
}

}  // namespace velden
