#include "combat/resume/battle_records.h"

#include "api/quest/battle_end.h"
#include "api/quest/battle_logs.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_skill.h"
#include "combat/units/skill_status.h"
#include "engine/ui/player_text.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "net/codec/fields.h"

namespace velden {
namespace {

// The columns that both logs have.
template <class Row>
Ref<Row> NewLogRow(const BaseBattleUnit& unit) {
  auto row = New<Row>();
  row->Wave = unit.battle->waves.WaveNo;
  row->Turn = unit.battle->turns.Turn;
  row->Team = unit.IsPlayerOrFriend();
  row->MstRiderId = unit.RiderRecord ? unit.RiderRecord->Id : "";
  row->MstTavrinId = unit.TavrinRecord ? unit.TavrinRecord->Id : "";
  row->EnemyId = unit.IsEnemy() ? AsEnemy(unit)->EnemyId : "";
  row->UnitName = AsWritten(unit.UnitName);
  return row;
}

EnumBattleActiveSkillType LoggedSkillType(const BattleActiveSkillBase& skill) {
  switch (BattleActiveSkillBase::SkillCategoryOf(skill.ActiveSkillType)) {
    case ACTIVE_SKILL_CATEGORY::RIDER:
      return EnumBattleActiveSkillType::RIDER;
    case ACTIVE_SKILL_CATEGORY::MONSTER:
      return EnumBattleActiveSkillType::TAVRIN;
    case ACTIVE_SKILL_CATEGORY::ATTACK:
      return EnumBattleActiveSkillType::ATTACK;
    default:
      return EnumBattleActiveSkillType::TAG;
  }
}

std::uint32_t PlaceInTurn(const BaseBattleUnit& unit) {  // from 1; 0: it has none
  const auto& order = unit.battle->units.OrderOfTurn;
  auto place = std::ranges::find(order, unit.UnitNo);
  return place == order.end() ? 0 : static_cast<std::uint32_t>(place - order.begin()) + 1;
}

void FillRanks(CommonQuestEndTurnLog& row, const BaseBattleUnit& unit) {
  constexpr int Base = BattleCommon::NeutralRank;
  row.AttackRank = Base + unit.GetParamRank(EnumParameterType::ATTACK);
  row.DefenseRank = Base + unit.GetParamRank(EnumParameterType::DEFENSE);
  row.IntelligenceRank = Base + unit.GetParamRank(EnumParameterType::INTELLIGENCE);
  row.SpeedRank = Base + unit.GetParamRank(EnumParameterType::SPEED);
  row.FireResistance = Base + unit.GetAttributeRank(EnumAttribute::FIRE);
  row.NormalResistance = Base + unit.GetAttributeRank(EnumAttribute::NORMAL);
  row.WaterResistance = Base + unit.GetAttributeRank(EnumAttribute::WATER);
  row.ThunderResistance = Base + unit.GetAttributeRank(EnumAttribute::THUNDER);
  row.IceResistance = Base + unit.GetAttributeRank(EnumAttribute::ICE);
  row.DragonResistance = Base + unit.GetAttributeRank(EnumAttribute::DRAGON);
}

template <class Block, class Blocks>
List<Ref<Block>> ConvertDefeats(const Blocks& waves) {
  using Enemies = decltype(Block::EnemyListArray);
  auto converted = List<Ref<Block>>::Empty();
  for (const auto& block : waves) {
    typename Enemies::Items enemies;
    for (const auto& enemy : block->EnemyListArray)
      enemies.push_back(New<typename Enemies::Element::Record>(enemy->EnemyType, enemy->EnemyId));
    converted.Add(New<Block>(block->BlockId, Enemies(std::move(enemies))));
  }
  return converted;
}

}  // namespace

void AddActionLog(BattleInterruptionLog& log, const BaseBattleUnit& actingUnit, AUTO_TYPE autoType) {
  const BattleActiveSkillBase& skill = *actingUnit.ChosenSkill;
  auto row = NewLogRow<CommonQuestEndActionLog>(actingUnit);
  row->Count = actingUnit.ActionsInWave;
  row->IsAuto = static_cast<std::uint32_t>(autoType);
  row->TargetRange = static_cast<std::uint32_t>(skill.Target);
  row->MstSkillId = skill.Id;
  row->SkillType = static_cast<std::uint32_t>(LoggedSkillType(skill));
  row->MemoryStone = actingUnit.battle->missions.MemoryStoneUses;
  log.ActionLogList.Add(std::move(row));
}

void AddTurnLog(BattleInterruptionLog& log, const Battle& battle, TURN_TIMING_ID turnTimingId) {
  const BattleMissions& missions = battle.missions;
  for (const BaseBattleUnit* unit : battle.units.AllUnitList) {
    auto row = NewLogRow<CommonQuestEndTurnLog>(*unit);
    row->TurnType = static_cast<std::uint32_t>(turnTimingId);
    row->Hp = unit->Hp;
    row->Sp = unit->Sp;
    row->AbnormalCondition = static_cast<std::uint32_t>(unit->AnomalyState.CurrentAnomaly());
    row->AbnormalConditionQuantity = unit->AnomalyState.TurnsHeld;
    row->SubAbnormalCondition = unit->UnitStatus.StatusBit;
    row->SubAbnormalConditionQuantity = unit->HasQuasiAnomaly();
    row->IsSlipCondition = unit->SkillStatus.IsActive(SKILL_STATUS::SLIP_DAMAGE);
    row->StunValue = unit->CurrentStunValue;
    FillRanks(*row, *unit);
    row->PlaceInTurn = PlaceInTurn(*unit);
    row->CriticalCount = missions.CriticalsBy(*unit);
    row->Damage = missions.DamageDealtBy(*unit);
    row->ReceiveDamage = missions.DamageTakenBy(*unit);
    row->Recover = missions.RecoveryOf(*unit);
    log.TurnLogList.Add(std::move(row));
  }
}

static_assert(fields::Count<MissionCounters>() == 22,
              "A new counter needs a place in the record, and a new DataVersion");
static void PairCounters(auto& record, auto& counters, auto use) {
  use(record.PlayerUnitDownNum, counters.OwnFalls);
  use(record.ExistAliveEnemy, counters.IsEnemyLeftAlive);
  use(record.TotalDamageTaken, counters.HpLost);
  use(record.AttackCriticalNum, counters.Criticals);
  use(record.AttackWeakNum, counters.WeakHits);
  use(record.MemoryStoneUseNum, counters.MemoryStoneUses);
  use(record.MaxDamage, counters.MostDamageDealt);
  use(record.MaxReceiveDamage, counters.MostDamageTaken);
  use(record.SameTimeDefeatNum, counters.MostDefeatsAtOnce);
  use(record.AnomalyGrantNum, counters.AnomaliesInflicted);
  use(record.AnomalyReceiveNum, counters.AnomaliesSuffered);
  use(record.TotalUnitDamageNumArray, counters.DamageDealt);
  use(record.TotalUnitReceiveDamageNumArray, counters.DamageTaken);
  use(record.TotalUnitRecoverNumArray, counters.HealsReceived);
  use(record.DefeatActSkillTypeNum, counters.DefeatsBySkill);
  use(record.DefeatAttributeTypeNum, counters.DefeatsByAttribute);
  use(record.AttackAttributeNum, counters.HitsByAttribute);
  use(record.PlayerActionTypeNum, counters.ActionsByType);
  use(record.TotalUnitAnomalyDamageNumArray, counters.EffectDamageTaken);
  use(record.MaxRankUpArray, counters.HighestRanks);
  use(record.MaxRankDownArray, counters.DeepestRanks);
  use(record.AttackCriticalNumArray, counters.CriticalsOfTurn);
}

void StoreCounters(BattleInterruptionMission& record, const MissionCounters& counters) {
  PairCounters(record, counters, [](auto& stored, const auto& counter) {
    if constexpr (requires { counter.size(); })
      for (std::size_t i = 0; i < counter.size(); ++i) stored[i] = counter[i];
    else
      stored = counter;
  });
}

void RestoreCounters(MissionCounters& counters, const BattleInterruptionMission& record) {
  PairCounters(record, counters, [](const auto& stored, auto& counter) {
    if constexpr (requires { counter.size(); }) {
      std::size_t storedCount = stored.IsNull() ? 0 : stored.Count();
      for (std::size_t i = 0; i < counter.size(); ++i) counter[i] = i < storedCount ? stored[i] : 0;
    } else {
      counter = stored;
    }
  });
}

List<Ref<BattleInterruptionQuestDefeatEnemyInfo>> ToStoredDefeats(const List<Ref<CommonQuestDefeatEnemyInfo>>& waves) {
  return ConvertDefeats<BattleInterruptionQuestDefeatEnemyInfo>(waves);
}

List<Ref<CommonQuestDefeatEnemyInfo>> ToQuestDefeats(const List<Ref<BattleInterruptionQuestDefeatEnemyInfo>>& waves) {
  return ConvertDefeats<CommonQuestDefeatEnemyInfo>(waves);
}

}  // namespace velden
