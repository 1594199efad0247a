// The stats that hold inside a tower, which favors one attribute and one role and adds the exploration team's bonus.
#include "state/modes/tower_stats.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "api/tower/tower.h"
#include "basics/id.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/system/constants.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/towers.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/stat_math.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

using namespace stat_math;

constexpr std::int64_t PlainRate = 10000;

String AbilityRateIdOf(const String& towerId) {
  auto tower = RowOf<MasterTower>(towerId);
  return tower ? tower->MasterTowerAbilityRateId : "";
}

template <class PersonsOrSpecies>
Ref<Stats> RatedForTower(Ref<Stats> stats, const String& towerId, const String& categoryId) {
  auto favored = RowOf<MasterTowerAbilityRate>(AbilityRateIdOf(towerId));
  auto category = favored ? RowOf<PersonsOrSpecies>(categoryId) : nullptr;
  if (!category) return stats;
  std::int64_t rate = category->Attribute == favored->AttributeId ? favored->AttributeRate : PlainRate;
  if (category->RoleType == favored->RoleType) rate = std::max<std::int64_t>(0, rate + favored->RoleRate - PlainRate);
  if (rate == PlainRate) return stats;
  for (auto& kind : StatKinds)
    (*stats).*kind.value = ToStat(std::ceil(static_cast<double>(rate) * ((*stats).*kind.value) / 10000.0));
  return stats;
}

Ref<Stats> RatedTavrin(Ref<Stats> stats, const String& towerId, const String& tavrinId) {
  auto tavrin = MasterTavrin::Instance().Find(tavrinId);
  return tavrin ? RatedForTower<MasterTavrinCategory>(stats, towerId, tavrin->MasterTavrinCategoryId) : stats;
}

// Also true while the table isn't loaded, as at the title; then nothing is logged.
template <class T>
bool LacksRow(const String& id) {
  return IsId(id) && (!T::Instance().Count() || !T::Instance().Get(id));
}

// Null if the tables lack one of the two, or the tower's rate.
Ref<Stats> TowerPairStats(const String& towerId, const CommonRaidPartyRider& rider,
                          const CommonRaidPartyTavrin& tavrin) {
  if (LacksRow<MasterRider>(rider.RiderId) || LacksRow<MasterTavrin>(tavrin.TavrinId) ||
      LacksRow<MasterTowerAbilityRate>(AbilityRateIdOf(towerId)))
    return nullptr;
  return TagStatsOf(
      *TowerStats::RiderStats(towerId, rider.RiderId, rider.Level, rider.TrustLevel, rider.PotentialLevel),
      *TowerStats::TavrinStats(towerId, tavrin.TavrinId, tavrin.Level, tavrin.ProficiencyLevel));
}

// Also null if the player has no proficiency with the tavrin.
Ref<Stats> OwnPairStats(const String& towerId, const RiderInfo& rider, const CommonPartyTavrin& tavrin) {
  CommonRaidPartyTavrin mount{.TavrinId = tavrin.TavrinId, .Level = tavrin.Level};
  if (IsId(tavrin.TavrinId)) {
    auto proficiency = Owned::Proficiency(UnitStats::ProficiencySpeciesOf(tavrin.CategoryId));
    if (!proficiency) return nullptr;
    mount.ProficiencyLevel = proficiency->Level;
  }
  return TowerPairStats(
      towerId,
      {.RiderId = rider.Rider, .Level = rider.Level, .TrustLevel = rider.Trust, .PotentialLevel = rider.PotentialLevel},
      mount);
}

List<Ref<CommonTowerRegularTag>> CountedRegularTags() {
  const TowerState& state = *TowerCommon::state;
  List<Ref<CommonTowerRegularTag>> tags(state.SpecialRegularTagList.ToArray());
  for (int i = 0; i < std::min<std::int64_t>(state.RegularTagList.Count(), state.MaxTagNum); ++i)
    tags.Add(state.RegularTagList[i]);
  return tags;
}

}  // namespace

Ref<CommonAllParameter> TowerStats::RiderStats(const String& towerId, const String& riderId, std::uint32_t level,
                                               std::uint32_t trustLevel, std::uint32_t potentialLevel,
                                               bool excludesTrust, bool excludesPotential) {
  auto stats = UnitStats::RiderStatsWith(riderId, level, trustLevel, potentialLevel, excludesTrust, excludesPotential);
  auto rider = MasterRider::Instance().Find(riderId);
  return rider ? RatedForTower<MasterRiderCategory>(stats, towerId, rider->MasterRiderCategoryId) : stats;
}

Ref<CommonAllParameter> TowerStats::TavrinStats(const String& towerId, const String& tavrinId, std::uint32_t level) {
  return RatedTavrin(UnitStats::TavrinStats(tavrinId, level, /*excludesProficiency=*/false), towerId, tavrinId);
}

Ref<CommonAllParameter> TowerStats::TavrinStats(const String& towerId, const String& tavrinId, std::uint32_t level,
                                                std::uint32_t proficiencyLevel) {
  auto stats = UnitStats::TavrinStatsWith(tavrinId, level, proficiencyLevel, /*excludesProficiency=*/false);
  return RatedTavrin(stats, towerId, tavrinId);
}

Ref<CommonAllParameter> TowerStats::RegularTagStats(const String& towerId, const Ref<CommonTowerRegularTag>& tagInfo) {
  auto rider = tagInfo ? Owned::Rider(tagInfo->RiderId) : nullptr;
  auto tavrin = rider ? Owned::Tavrin(rider->MasterRiderCategoryId, tagInfo->TavrinId) : nullptr;
  if (!tavrin) return New<Stats>();
  auto stats =
      OwnPairStats(towerId, *rider,
                   {.CategoryId = tavrin->MasterTavrinCategoryId, .TavrinId = tavrin->Tavrin, .Level = tavrin->Level});
  return stats ? stats : New<Stats>();
}

// The count cancels out except for the rounding, which must match the servers'.
Ref<CommonAllParameter> TowerStats::RegularTagBonus(const String& towerId) {
  auto bonus = New<Stats>();
  auto tags = CountedRegularTags();
  if (!IsId(towerId) || !tags.Count()) return bonus;
  for (auto& tag : tags) Raise(*bonus, *RegularTagStats(towerId, tag));
  double count = tags.Count();
  double rate = ConstantOf(EnumConfig::TOWER_REGULAR_TAG_BONUS_ADJUST_COEFFICIENT) / 10000.0 * count / 100.0;
  for (auto& kind : StatKinds) (*bonus).*kind.value = ToStat(std::ceil(rate * ((*bonus).*kind.value) / count));
  return bonus;
}

// Takes the rider's level from the roster, not from the tag.
Ref<CommonAllParameter> TowerStats::TagStats(const String& towerId, const Ref<CommonPartyTag>& tagInfo,
                                             bool excludesBlessing, bool excludesAccessories,
                                             bool excludesRegularTagBonus) {
  auto rider = tagInfo && tagInfo->Rider && tagInfo->Tavrin ? Owned::Rider(tagInfo->Rider->RiderId) : nullptr;
  auto stats = rider ? OwnPairStats(towerId, *rider, *tagInfo->Tavrin) : nullptr;
  if (!stats) return New<Stats>();
  if (!excludesBlessing && IsId(tagInfo->CityBless)) Raise(*stats, *UnitStats::BlessingStats(tagInfo->CityBless, 0));
  if (!excludesAccessories) Raise(*stats, *UnitStats::StatsOfAccessories(tagInfo, /*onlyOpenSlots=*/true));
  if (!excludesRegularTagBonus) Raise(*stats, *RegularTagBonus(towerId));
  return stats;
}

Ref<CommonAllParameter> TowerStats::SupportTagStats(const String& towerId, const Ref<CommonRaidPartyTag>& tagInfo) {
  bool isWhole = tagInfo && tagInfo->Rider && tagInfo->Tavrin;
  auto stats = isWhole ? TowerPairStats(towerId, *tagInfo->Rider, *tagInfo->Tavrin) : nullptr;
  if (!stats) return New<Stats>();
  if (auto& bless = tagInfo->CityBless; bless && IsId(bless->CityBlessId))
    Raise(*stats, *UnitStats::BlessingStats(bless->CityBlessId, bless->Level));
  Raise(*stats, *RaidParties::SupportAccessoryStats(tagInfo));
  Raise(*stats, *RegularTagBonus(towerId));
  return stats;
}

// ---- combat power

std::uint32_t TowerStats::TagPower(const String& towerId, const Ref<CommonPartyTag>& tagInfo) {
  return UnitStats::GetCombatPower(*TagStats(towerId, tagInfo));
}

std::uint32_t TowerStats::SupportTagPower(const String& towerId, const Ref<CommonRaidPartyTag>& tagInfo) {
  return UnitStats::GetCombatPower(*SupportTagStats(towerId, tagInfo));
}

std::uint32_t TowerStats::PartyPower(const String& towerId, const Array<Ref<CommonPartyTag>>& tagListArray) {
  if (tagListArray.IsNull()) return 0;
  std::uint32_t power = 0;
  for (auto& tag : tagListArray)
    if (UnitStats::IsWholeTag(tag)) power += TagPower(towerId, tag);
  return power;
}

std::uint32_t TowerStats::SupportPartyPower(const String& towerId, const Array<Ref<CommonRaidPartyTag>>& tagListArray) {
  if (tagListArray.IsNull()) return 0;
  std::uint32_t power = 0;
  for (auto& tag : tagListArray)
    if (UnitStats::IsWholeTag(tag)) power += SupportTagPower(towerId, tag);
  return power;
}

std::int32_t TowerStats::ExplorationPower() {
  if (TowerCommon::CurrentTowerId().IsNullOrEmpty()) return -1;
  std::int64_t power = 0;
  for (auto& tag : CountedRegularTags()) power += tag->CombatPower;
  return static_cast<std::int32_t>(power);
}

}  // namespace velden
