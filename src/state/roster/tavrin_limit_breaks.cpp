#include "api/quest/battle_rewards.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/true_limit_break_stages.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

using TavrinCap = MasterTavrinTrueLimitBreakConditionRecord;

// The caps of two stages together, the lowest first. A null stage has none.
std::vector<const TavrinCap*> CapsOf(const String& oneStage, const String& otherStage) {
  std::vector<const TavrinCap*> caps;
  for (auto& stage : {oneStage, otherStage})
    if (!stage.IsNull())
      for (auto& cap : MasterTavrinTrueLimitBreakCondition::Instance().GetListOrNone(stage)) caps.push_back(&cap);
  std::ranges::stable_sort(caps, {}, &TavrinCap::LimitLv);
  return caps;
}

bool OpensFirstCap(const Ref<TavrinProficiencyInfo>& proficiency, const TrueLimitBreakStages& stages) {
  auto caps = CapsOf(stages.first, nullptr);
  return proficiency && !caps.empty() && proficiency->Level >= caps.front()->ProficiencyLevel;
}

Ref<TavrinProficiencyInfo> ProficiencyWith(const String& speciesId) {
  return Owned::Proficiency(UnitStats::ProficiencySpeciesOf(speciesId));
}

// What is open to the tavrins of one species, taken together.
struct CapsOfSpecies {
  std::vector<const TavrinCap*> caps;
  std::uint32_t normalCeiling = 0;  // of the tavrin whose first stage it is

  explicit CapsOfSpecies(const String& speciesId) {
    TrueLimitBreakStages found;
    for (auto& tavrin : MasterTavrin::Instance().Records()) {
      if (tavrin.MasterTavrinCategoryId != speciesId) continue;
      auto stages = TrueLimitBreakStages::OfTavrin(tavrin.Id);
      if (!stages.HasFirst()) continue;
      if (!found.HasUpper()) found.upper = stages.upper;
      if (found.HasFirst()) continue;
      found.first = stages.first;
      normalCeiling = GrowthRules::NormalTavrinCeiling(tavrin.Id);
    }
    caps = CapsOf(found.upper, found.first);
  }
};

}  // namespace

std::uint32_t GrowthRules::NormalTavrinCeiling(const String& tavrinId) {
  auto tavrin = RowOf<MasterTavrin>(tavrinId);
  if (!tavrin) return 0;
  return HighestOf<MasterTavrinLimitBreak>(tavrin->MasterTavrinLimitBreakId, &MasterTavrinLimitBreakRecord::MaxLv);
}

std::uint32_t GrowthRules::TavrinCeiling(const Ref<TavrinInfo>& tavrinInfo) {
  std::uint32_t limit = NormalTavrinCeiling(tavrinInfo->Tavrin);
  if (!CanBeginTrueBreaks(tavrinInfo)) return limit;
  auto stages = TrueLimitBreakStages::OfTavrin(tavrinInfo->Tavrin);
  std::uint32_t proficiency = GetTavrinProficiencyLevel(tavrinInfo->MasterTavrinCategoryId);
  for (auto* cap : CapsOf(stages.first, stages.upper))
    if (cap->ProficiencyLevel <= proficiency) limit = cap->LimitLv;
  return limit;
}

std::uint32_t GrowthRules::HighestTavrinCeiling(const String& tavrinId) {
  return TrueLimitBreakStages::OfTavrin(tavrinId).HighestCap<MasterTavrinTrueLimitBreakCondition>(
      NormalTavrinCeiling(tavrinId));
}

bool GrowthRules::HasTavrinTrueBreaks(const String& id) { return TrueLimitBreakStages::OfTavrin(id).HasFirst(); }
bool GrowthRules::HasTavrinUpperBreaks(const String& id) { return TrueLimitBreakStages::OfTavrin(id).HasUpper(); }

bool GrowthRules::HasOpenTrueBreaks(const String& tavrinId) {
  auto tavrin = RowOf<MasterTavrin>(tavrinId);
  return tavrin &&
         OpensFirstCap(ProficiencyWith(tavrin->MasterTavrinCategoryId), TrueLimitBreakStages::OfTavrin(tavrinId));
}

bool GrowthRules::CanBeginTrueBreaks(const Ref<TavrinInfo>& info) {
  return HasOpenTrueBreaks(info->Tavrin) && info->MaxLevel >= NormalTavrinCeiling(info->Tavrin);
}

bool GrowthRules::HasSpeciesTrueBreaks(const Ref<TavrinProficiencyInfo>& info, bool onlyIfOpened) {
  if (!info) return false;
  for (auto& tavrin : MasterTavrin::Instance().Records()) {
    if (tavrin.MasterTavrinCategoryId != info->MasterTavrinCategoryId) continue;
    auto stages = TrueLimitBreakStages::OfTavrin(tavrin.Id);
    if (stages.HasFirst() && (!onlyIfOpened || OpensFirstCap(info, stages))) return true;
  }
  return false;
}

std::uint32_t GrowthRules::ProficiencyForLevel(const String& tavrinId, std::uint32_t level) {
  auto stages = TrueLimitBreakStages::OfTavrin(tavrinId);
  if (!stages.HasFirst()) return 0;
  for (auto* cap : CapsOf(stages.first, stages.upper))
    if (cap->LimitLv >= level) return cap->ProficiencyLevel;
  return 0;
}

bool GrowthRules::WriteTrueBreakResult(const Ref<CommonQuestTavrinProficiencyInfo>& questProficiencyInfo,
                                       String& resultString) {
  resultString = "限界突破解放なし";
  if (!questProficiencyInfo) return false;
  auto [caps, normalCeiling] = CapsOfSpecies(questProficiencyInfo->MasterTavrinCategoryId);
  if (caps.empty()) return false;

  // The last caps that were open before the quest and are open after it, and the one that comes next.
  const TavrinCap none{.LimitLv = normalCeiling};
  const TavrinCap *before = &none, *after = &none, *next = &none;
  for (std::size_t i = 0; i < caps.size(); ++i) {
    if (questProficiencyInfo->BeforeLevel >= caps[i]->ProficiencyLevel) before = caps[i];
    if (questProficiencyInfo->AfterLevel < caps[i]->ProficiencyLevel) continue;
    after = caps[i];
    next = caps[std::min(i + 1, caps.size() - 1)];
  }

  bool isNewRelease = after->ProficiencyLevel != 0 && after->ProficiencyLevel != before->ProficiencyLevel;
  if (isNewRelease && after == caps.back())
    resultString = "限界突破での解放可能Lv\n最高Lvまで解放";
  else if (isNewRelease)
    resultString = Format("限界突破での解放可能Lv\nLv.{0} → Lv.{1}", before->LimitLv + 1, after->LimitLv);
  else if (after->ProficiencyLevel == 0)
    resultString = Format("熟練度Lv.{0}で限界突破解放", caps.front()->ProficiencyLevel);
  else if (next->ProficiencyLevel == after->ProficiencyLevel)
    resultString = "全ての限界突破解放済";
  else
    resultString = Format("熟練度Lv.{0}で次の限界突破解放", next->ProficiencyLevel);
  return isNewRelease;
}

bool GrowthRules::HasTrueBreakResult(const Sequence<Ref<CommonQuestTavrinProficiencyInfo>>& infoList,
                                     bool onlyNewOnes) {
  return !infoList.IsNull() && infoList.Any([&](auto& info) {
    String text;
    if (onlyNewOnes) return WriteTrueBreakResult(info, text);
    return info && HasSpeciesTrueBreaks(Owned::Proficiency(info->MasterTavrinCategoryId), false);
  });
}

}  // namespace velden
