// What a rider's potential and a tag's accessories add to SP and to the free skill slots.
#include "api/party/party.h"
#include "master/riders/rider_trust.h"
#include "roster/owned.h"
#include "roster/party/skill_lists.h"
#include "roster/party/table_lookups.h"
#include "roster/party/unit_stats.h"
#include "roster/roster.h"

namespace velden {
namespace {

using PotentialType = EnumRiderPotentialSkillType;

constexpr std::uint32_t KeyOf(PotentialType type) { return static_cast<std::uint32_t>(type); }

struct PotentialGain {
  std::uint32_t count = 0, value = 0;
};
PotentialGain GainedAboveLevelOne(std::uint32_t potentialLevel, PotentialType type) {
  PotentialGain gain;
  for (auto& step : MasterRiderPotentialTable::Instance().Records()) {
    if (step.Level < 2 || step.Level > potentialLevel) continue;
    for (auto& effect : GroupOf<MasterRiderPotentialEffect>(step.Effect)) {
      if (effect.EffectType != KeyOf(type)) continue;
      ++gain.count;
      gain.value += effect.Value;
    }
  }
  return gain;
}

SkillLists::SpTotals NoSpTotals() {
  auto totals = SkillLists::SpTotals::Empty();
  for (std::uint32_t type = 0; type <= KeyOf(PotentialType::MAX); ++type) totals.Add(type, 0);
  return totals;
}

}  // namespace

std::uint32_t SkillLists::GetRiderPotentialFreeSkillNum(std::uint32_t potentialLevel) {
  return GainedAboveLevelOne(potentialLevel, PotentialType::FREE_SKILL_SLOT).count;
}
std::uint32_t SkillLists::GetRiderPotentiaInitSpAdd(std::uint32_t potentialLevel) {
  return GainedAboveLevelOne(potentialLevel, PotentialType::INITIAL_SP_ADD).value;
}
std::uint32_t SkillLists::GetRiderPotentiaMaxSpAdd(std::uint32_t potentialLevel) {
  return GainedAboveLevelOne(potentialLevel, PotentialType::MAX_SP_ADD).value;
}

SkillLists::SpTotals SkillLists::GetPotentialSpTotalSkill(std::uint32_t potentialLevel) {
  SpTotals totals = NoSpTotals();
  for (auto& step : MasterRiderPotentialTable::Instance().Records())
    if (step.Level <= potentialLevel)
      for (auto& effect : GroupOf<MasterRiderPotentialEffect>(step.Effect)) totals[effect.EffectType] += effect.Value;
  return totals;
}

SkillLists::SpTotals SkillLists::GetPotentialSpTotalSkill(const Ref<RiderInfo>& riderInfo) {
  return GetPotentialSpTotalSkill(riderInfo ? riderInfo->PotentialLevel : 0);
}

SkillLists::SpTotals SkillLists::GetPotentialAndAccessorySpTotalSkill(const Ref<CommonPartyTag>& tagInfo) {
  if (!UnitStats::IsTagSetting(tagInfo)) return NoSpTotals();
  return GetPotentialSpTotalSkill(Owned::Rider(tagInfo->Rider->RiderId));  // TODO: add what the accessories give.
}

}  // namespace velden
