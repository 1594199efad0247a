#include "state/roster/unowned_units.h"

#include <limits>

#include "api/box/riders.h"
#include "master/highest.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_skill_trees.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

constexpr std::uint32_t AnyLevel = std::numeric_limits<std::uint32_t>::max();

template <class Trees>
List<String> SkillsOfTree(const String& treeId, String Trees::Record::* skillId, std::uint32_t level) {
  auto ids = List<String>::Empty();
  for (auto& row : Trees::Instance().GetListOrNone(treeId))
    if (row.LearnLevel <= level) ids.Add(row.*skillId);
  return ids;
}

Ref<RiderInfo> UnownedRider(const MasterRiderRecord& rider, bool isFullyGrown) {
  auto info = New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = rider.MasterRiderCategoryId,
                                       .Rarity = rider.MasterRiderRarityId,
                                       .Rider = rider.Id,
                                       .Level = 1,
                                       .MaxLevel = GrowthRules::HighestRiderCeiling(rider.Id),
                                       .Trust = 1,
                                       .PotentialLevel = 1});
  if (isFullyGrown) {
    info->Level = info->MaxLevel;
    info->PotentialLevel =
        Highest(MasterRiderPotentialTable::Instance().Records(), &MasterRiderPotentialTableRecord::Level);
    info->Trust = GrowthRules::TrustCap(rider.MasterRiderCategoryId);
  }
  info->Param = UnitStats::RiderStatsWith(rider.Id, info->Level, info->Trust, info->PotentialLevel);
  info->CombatPower = New<CommonRiderCombatPower>(UnitStats::GetCombatPower(*info->Param));
  info->LearnedActiveSkillsList = SkillsOfTree<MasterRiderActiveSkillTree>(
      rider.MasterRiderActiveSkillTreeId, &MasterRiderActiveSkillTreeRecord::MasterRiderActiveSkillActionId,
      isFullyGrown ? AnyLevel : info->Level);
  return info;
}

}  // namespace

Ref<RiderInfo> CreateRiderInfo(const String& riderId, bool isFullyGrown) {
  auto rider = MasterRider::Instance().Find(riderId);
  return rider ? UnownedRider(*rider, isFullyGrown) : nullptr;
}

Ref<TavrinInfo> CreateTavrinInfo(const String& tavrinId, bool isFullyGrown) {
  auto tavrin = MasterTavrin::Instance().Find(tavrinId);
  if (!tavrin) return nullptr;
  const String& species = tavrin->MasterTavrinCategoryId;
  auto info = New<TavrinInfo>(TavrinInfo{.MasterTavrinCategoryId = species,
                                         .Rarity = tavrin->MasterTavrinRarityId,
                                         .Tavrin = tavrinId,
                                         .Level = 1,
                                         .MaxLevel = GrowthRules::HighestTavrinCeiling(tavrinId),
                                         .LearnedTagSkillsList = List<String>::Empty()});
  if (isFullyGrown) info->Level = info->MaxLevel;
  info->Param = isFullyGrown ? UnitStats::TavrinStatsWith(tavrinId, info->Level,
                                                          GrowthRules::HighestProficiencyCap(species), false)
                             : UnitStats::TavrinStats(tavrinId, info->Level, false);
  info->LearnedActiveSkillsList = SkillsOfTree<MasterTavrinActiveSkillTree>(
      tavrin->MasterTavrinActiveSkillTreeId, &MasterTavrinActiveSkillTreeRecord::MasterTavrinActiveSkillActionId,
      isFullyGrown ? AnyLevel : info->Level);
  return info;
}

}  // namespace velden
