#include "combat/skills/sp_bonuses.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "combat/skills/accessory_skill.h"
#include "master/accessories/accessory_passives.h"
#include "master/riders/rider_trust.h"
#include "state/modes/raid_parties.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"

namespace velden {
namespace {

using PotentialType = EnumRiderPotentialSkillType;
using AccessoryEffect = EnumAccessoryBattleEffectPassiveSkill;

// What potential and accessories both can add.
constexpr std::pair<PotentialType, AccessoryEffect> Bonuses[] = {
    {PotentialType::INITIAL_SP_ADD, AccessoryEffect::SP_INIT_UP},
    {PotentialType::MAX_SP_ADD, AccessoryEffect::SP_MAX_UP}};

constexpr std::uint32_t KeyOf(PotentialType type) { return static_cast<std::uint32_t>(type); }

struct PotentialGain {
  std::uint32_t count = 0, value = 0;
};
PotentialGain GainedAboveLevelOne(std::uint32_t potentialLevel, PotentialType type) {
  PotentialGain gain;
  for (auto& step : MasterRiderPotentialTable::Instance().Records()) {
    if (step.Level < 2 || step.Level > potentialLevel) continue;
    for (auto& effect : MasterRiderPotentialEffect::Instance().GetListOrNone(step.Effect)) {
      if (effect.EffectType != KeyOf(type)) continue;
      ++gain.count;
      gain.value += effect.Value;
    }
  }
  return gain;
}

SpBonuses::SpTotals NoSpTotals() {
  auto totals = SpBonuses::SpTotals::Empty();
  for (std::uint32_t type = 0; type <= KeyOf(PotentialType::MAX); ++type) totals.Add(type, 0);
  return totals;
}

BattleAccessorySkill AccessorySkillOf(const List<String>& passiveSkillIds) {
  auto skills = List<Ref<MasterAccessoryPassiveSkillRecord>>::Empty();
  for (auto& id : passiveSkillIds)
    if (auto skill = MasterAccessoryPassiveSkill::Instance().Find(id)) skills.Add(skill);
  return BattleAccessorySkill(skills);
}

void AddSpOfAccessories(const SpBonuses::SpTotals& totals, const List<String>& passiveSkillIds) {
  BattleAccessorySkill skill = AccessorySkillOf(passiveSkillIds);
  for (auto& effect : skill.Effects)
    for (auto [type, kind] : Bonuses)
      if (effect.Kind == kind) totals[KeyOf(type)] += effect.Value;
}

}  // namespace

std::uint32_t SpBonuses::FreeSkillSlotCount(std::uint32_t potentialLevel) {
  return GainedAboveLevelOne(potentialLevel, PotentialType::FREE_SKILL_SLOT).count;
}
std::uint32_t SpBonuses::AddedInitialSp(std::uint32_t potentialLevel) {
  return GainedAboveLevelOne(potentialLevel, PotentialType::INITIAL_SP_ADD).value;
}
std::uint32_t SpBonuses::AddedMaxSp(std::uint32_t potentialLevel) {
  return GainedAboveLevelOne(potentialLevel, PotentialType::MAX_SP_ADD).value;
}

SpBonuses::SpTotals SpBonuses::SpTotalsOfPotential(std::uint32_t potentialLevel) {
  SpTotals totals = NoSpTotals();
  for (auto& step : MasterRiderPotentialTable::Instance().Records())
    if (step.Level <= potentialLevel)
      for (auto& effect : MasterRiderPotentialEffect::Instance().GetListOrNone(step.Effect))
        totals[effect.EffectType] += effect.Value;
  return totals;
}

SpBonuses::SpTotals SpBonuses::SpTotalsOfPotential(const Ref<RiderInfo>& riderInfo) {
  return SpTotalsOfPotential(riderInfo ? riderInfo->PotentialLevel : 0);
}

SpBonuses::SpTotals SpBonuses::SpTotalsOfTag(const Ref<CommonPartyTag>& tagInfo) {
  if (!UnitStats::IsWholeTag(tagInfo)) return NoSpTotals();
  auto rider = Owned::Rider(tagInfo->Rider->RiderId);
  SpTotals totals = rider ? SpTotalsOfPotential(rider) : NoSpTotals();
  AddSpOfAccessories(totals, SkillLists::GetAccessoryPassiveSkillList(tagInfo));
  return totals;
}

SpBonuses::SpTotals SpBonuses::SpTotalsOfSupportTag(const Ref<CommonRaidPartyTag>& tagInfo) {
  if (!UnitStats::IsWholeTag(tagInfo)) return NoSpTotals();
  SpTotals totals = SpTotalsOfPotential(tagInfo->Rider->PotentialLevel);
  AddSpOfAccessories(totals, RaidParties::SupportAccessorySkills(tagInfo));
  return totals;
}

String SpBonuses::TotalsText(const Ref<CommonPartyTag>& tagInfo) {
  auto rider = tagInfo ? Owned::Rider(tagInfo->Rider->RiderId) : nullptr;
  if (!rider) return "";
  SpTotals ofPotential = SpTotalsOfPotential(rider);
  BattleAccessorySkill skill = AccessorySkillOf(SkillLists::GetAccessoryPassiveSkillList(tagInfo));
  auto& effects = skill.Effects;
  for (auto [type, kind] : Bonuses) {
    std::uint32_t bonus = ofPotential.At(KeyOf(type));
    auto effect = std::ranges::find(effects, kind, &BattleAccessoryEffect::Kind);
    if (effect != effects.end())
      effect->Value += bonus;
    else if (bonus != 0)
      effects.push_back({.Value = bonus, .Kind = kind});
  }
  return skill.DescribeEffects();
}

}  // namespace velden
