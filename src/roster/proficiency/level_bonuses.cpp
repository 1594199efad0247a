#include "roster/proficiency/level_bonuses.h"

#include <algorithm>

#include "basics/id.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// The highest cap of all kinds below the level, and the lowest that covers it; 0 if there is none.
std::pair<std::uint32_t, std::uint32_t> CommonCapsAround(std::uint32_t level) {
  std::uint32_t below = 0, covering = 0;
  for (auto& cap : MasterTavrinProficiencyLimitReleaseCondition::Instance().Records()) {
    if (cap.LimitLevel < level)
      below = std::max(below, cap.LimitLevel);
    else if (covering == 0 || cap.LimitLevel < covering)
      covering = cap.LimitLevel;
  }
  return {below, covering};
}

void ExplainLock(LevelBonus& row) {
  std::uint32_t level = row.LevelRow->Level, capBelow = GrowthRules::LastCommonProficiencyCap();
  if (level <= capBelow) {
    std::tie(row.CapBelow, row.CapCovering) = CommonCapsAround(level);
    return;
  }
  for (auto& step :
       MasterTavrinProficiencyLimitBreak::Instance().GetListOrNone(row.Category->MasterTavrinProficiencyLimitBreakId))
    if (step.MaxLv < level) capBelow = std::max(capBelow, step.MaxLv);
  row.CapToBuyFrom = capBelow;
}

}  // namespace

LevelBonuses LevelBonusesOf(const TavrinProficiencyInfo& target) {
  using enum TavrinProficiencyStatus;
  const String& id = target.MasterTavrinCategoryId;
  auto category = MasterTavrinCategory::Instance().Get(id);
  std::uint32_t cap = GrowthRules::ProficiencyCapOf(id);
  LevelBonuses rows;
  for (std::uint32_t level = GrowthRules::HighestProficiencyCap(id); level >= 2; --level) {
    auto bonus = MasterTavrinProficiency::Instance().Get(category->MasterTavrinProficiencyId, level);
    if (!bonus) {
      Log::Debug(Format("LevelBonusesOf Data LevelDataNotFoundError-ProficiencyTavrinCategoryId=[{0}] Level=[{1}] ", id,
                        level));
      continue;
    }
    rows.push_back({target.Level >= level ? REACHED : level > cap ? ABOVE_CAP : WITHIN_CAP, category, bonus});
    if (rows.back().Status == ABOVE_CAP) ExplainLock(rows.back());
  }
  return rows;
}

int InitialIndexOf(const LevelBonuses& rows) {
  auto reached = std::ranges::find(rows, TavrinProficiencyStatus::REACHED, &LevelBonus::Status);
  return std::max(static_cast<int>(reached - rows.begin()) - 1, 0);
}

ProficiencyCapCondition ConditionAboveCap(std::uint32_t cap) {
  std::uint32_t next = CommonCapsAround(cap + 1).second, have = 0;
  if (next == 0) return {.level = cap};
  for (auto& kind : VeldenManager::state->roster->tavrinProficiencyList) have += kind->Level >= cap;
  std::uint32_t need = MasterTavrinProficiencyLimitReleaseCondition::Instance().Get(next)->ReleaseCondition;
  return {need, cap, need - std::min(need, have)};
}

List<String> CategoriesSharingProficiency(const String& speciesId) {
  auto& categories = MasterTavrinCategory::Instance();
  auto ids = List<String>::Empty();
  for (auto& [owner, tavrins] : VeldenManager::state->roster->tavrinsByPerson) {
    for (auto& tavrin : tavrins) {
      const String& id = tavrin->MasterTavrinCategoryId;
      if (!IsId(id) || ids.Contains(id)) continue;
      if (id == speciesId || categories.Get(id)->ProficiencyReferenceCategory == speciesId) ids.Add(id);
    }
  }
  std::ranges::stable_sort(ids.data(), ids.dataEnd(), {},
                           [&](const String& id) { return categories.Get(id)->SortNumber; });
  return ids;
}

}  // namespace velden
