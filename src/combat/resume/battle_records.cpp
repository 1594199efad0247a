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
  row->MasterRiderId = unit.RiderRecord ? unit.RiderRecord->Id : "";
  row->MasterTavrinId = unit.TavrinRecord ? unit.TavrinRecord->Id : "";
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
  row.FireResistance = Base + unit.GetResistanceRank(EnumAttribute::FIRE);
  row.NormalResistance = Base + unit.GetResistanceRank(EnumAttribute::NORMAL);
  row.WaterResistance = Base + unit.GetResistanceRank(EnumAttribute::WATER);
  row.ThunderResistance = Base + unit.GetResistanceRank(EnumAttribute::THUNDER);
  row.IceResistance = Base + unit.GetResistanceRank(EnumAttribute::ICE);
  row.DragonResistance = Base + unit.GetResistanceRank(EnumAttribute::DRAGON);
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
  row->AutoType = static_cast<std::uint32_t>(autoType);
  row->TargetRange = static_cast<std::uint32_t>(skill.Target);
  row->MasterSkillId = skill.Id;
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
    row->Anomaly = static_cast<std::uint32_t>(unit->AnomalyState.CurrentAnomaly());
    row->AnomalyTurns = unit->AnomalyState.TurnsHeld;
    row->StatusBits = unit->UnitStatus.StatusBit;
    row->HasQuasiAnomaly = unit->HasQuasiAnomaly();
    row->HasSlipDamage = unit->SkillStatus.IsActive(SKILL_STATUS::SLIP_DAMAGE);
    row->StunValue = unit->CurrentStunValue;
    FillRanks(*row, *unit);
    row->PlaceInTurn = PlaceInTurn(*unit);
    row->CriticalCount = missions.CriticalsBy(*unit);
    row->Damage = missions.DamageDealtBy(*unit);
    row->DamageTaken = missions.DamageTakenBy(*unit);
    row->Recover = missions.HealsReceivedBy(*unit);
    log.TurnLogList.Add(std::move(row));
  }
}

static_assert(fields::Count<MissionCounters>() == 22,
              "A new counter needs a place in the record, and a new DataVersion");
static void PairCounters(auto& record, auto& counters, auto use) {
  use(record.PlayerSideFalls, counters.PlayerSideFalls);
  use(record.IsEnemyLeftAlive, counters.IsEnemyLeftAlive);
  use(record.TotalDamageTaken, counters.TotalDamageTaken);
  use(record.Criticals, counters.Criticals);
  use(record.WeakHits, counters.WeakHits);
  use(record.MemoryStoneUses, counters.MemoryStoneUses);
  use(record.MaxDamage, counters.MostDamageDealt);
  use(record.MaxDamageTaken, counters.MostDamageTaken);
  use(record.MostDefeatsAtOnce, counters.MostDefeatsAtOnce);
  use(record.AnomaliesInflicted, counters.AnomaliesInflicted);
  use(record.AnomaliesSuffered, counters.AnomaliesSuffered);
  use(record.DamageByUnit, counters.DamageDealt);
  use(record.DamageTakenByUnit, counters.DamageTaken);
  use(record.HealsByUnit, counters.HealsReceived);
  use(record.DefeatsBySkill, counters.DefeatsBySkill);
  use(record.DefeatsByAttribute, counters.DefeatsByAttribute);
  use(record.HitsByAttribute, counters.HitsByAttribute);
  use(record.ActionsByType, counters.ActionsByType);
  use(record.EffectDamageByUnit, counters.EffectDamageTaken);
  use(record.HighestRanks, counters.HighestRanks);
  use(record.DeepestRanks, counters.DeepestRanks);
  use(record.CriticalsByUnit, counters.CriticalsOfTurn);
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

List<Ref<BattleInterruptionDefeatedWave>> ToStoredDefeats(const List<Ref<CommonDefeatedWave>>& waves) {
  return ConvertDefeats<BattleInterruptionDefeatedWave>(waves);
}

List<Ref<CommonDefeatedWave>> ToQuestDefeats(const List<Ref<BattleInterruptionDefeatedWave>>& waves) {
  return ConvertDefeats<CommonDefeatedWave>(waves);
}

}  // namespace velden
