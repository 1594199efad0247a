// What the logs of quests and of raids have in common. Their records differ, but share the names of these fields.
#pragma once
#include <algorithm>

#include "api/party/party.h"
#include "api/quest/battle_report.h"
#include "api/shared/stats.h"
#include "combat/core/battle_common.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/sp_bonuses.h"
#include "master/riders/rider_trust.h"
#include "state/home/city_bless_info.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "storage/records/battle_interruption.h"

namespace velden {

class UnitPlayer;

Array<Ref<CommonPartyFreeSkill>> PaddedFreeSkills(const CommonPartyTag& tag);  // to four slots
std::uint32_t MaxSpFromPassives(const UnitPlayer& unit);

bool IsLapRunning();

inline std::uint32_t WholeSeconds(float timer) {
  return timer > 0 ? static_cast<std::uint32_t>(std::min(timer, 4e9f)) : 0;
}

// A tag that enters a battle, without its levels of trust, proficiency and blessing. `unit` holds its passive skills.
template <class Info>
Ref<Info> TagLog(const CommonPartyTag& tag, const CommonAllParameter& param, const SpBonuses::SpTotals& spTotals,
                 const UnitPlayer& unit) {
  auto addedSp = [&](EnumRiderPotentialSkillType type) { return spTotals[static_cast<std::uint32_t>(type)]; };
  return New<Info>(Info{
      .MasterRiderId = tag.Rider->RiderId,
      .RiderLevel = tag.Rider->Level,
      .MasterTavrinId = tag.Tavrin->TavrinId,
      .TavrinLevel = tag.Tavrin->Level,
      .CityBlessId = tag.CityBless,
      .StartAddSp = addedSp(EnumRiderPotentialSkillType::INITIAL_SP_ADD),
      .MaxSp = SpBonuses::BaseMaxSp + addedSp(EnumRiderPotentialSkillType::MAX_SP_ADD) + MaxSpFromPassives(unit),
      .Hp = param.Vitality,
      .Attack = param.Attack,
      .Defense = param.Defense,
      .Intelligence = param.Intelligence,
      .Speed = param.Speed,
      .TagSkill = tag.TagActiveSkill,
      .RiderSkill = tag.Rider->SelectedActiveSkill,
      .TavrinFirstSkill = tag.Tavrin->SelectedActiveSkill1,
      .TavrinSecondSkill = tag.Tavrin->SelectedActiveSkill2,
      .FreeSkillArray = PaddedFreeSkills(tag),
  });
}

// The log of one of the player's own tags, with those levels.
template <class Info>
Ref<Info> OwnTagLog(const Ref<CommonPartyTag>& tag, const CommonAllParameter& param, const UnitPlayer& unit) {
  auto info = TagLog<Info>(*tag, param, SpBonuses::SpTotalsOfTag(tag), unit);
  auto rider = Owned::Rider(tag->Rider->RiderId);
  auto blessing = Owned::CityBless(tag->CityBless);
  info->RiderTrustLevel = rider ? rider->Trust : 1;
  info->TavrinProficiencyLevel = GrowthRules::GetTavrinProficiencyLevel(tag->Tavrin->CategoryId);
  info->CityBlessLevel = blessing ? blessing->TotalLevel : 1;
  return info;
}

// What the logs of a battle's end and of a retire have in common.
template <class LogData>
Ref<LogData> ClosingLog(const BattleReport& battle) {
  auto log = New<LogData>();
  BattleMenuSettings menu = BattleCommon::CurrentMenuSettings();
  log->BattleSpeed = menu.speedId;
  log->AutoType = menu.autoId;
  log->SkipsPerformances = menu.demoSkipId;
  log->PlayStyle = BattleMissions::GetPlayStyleId(menu.autoId);
  if (auto& resume = battle.resume) {
    log->MaxDamage = resume->Mission->MaxDamage;
    log->MaxDamageTaken = resume->Mission->MaxDamageTaken;
    log->TotalDamageTaken = resume->Mission->TotalDamageTaken;
    log->AutoPlayTime = WholeSeconds(resume->AutoPlaySeconds);
    log->MemoryStone = resume->Mission->MemoryStoneUses > 0;
  }
  return log;
}

}  // namespace velden
