#include "combat/testing/arena.h"

#include <gtest/gtest.h>

#include "master/battle/active_effects.h"
#include "master/battle/resistances.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

void FillArenaTables() {
  String params = "Id | ParameterTypeId | RankDistance | Coef\n",
         attributes = "Id | AttributeId | RankDistance | Coef\n";
  for (int kind = 1; kind <= 6; ++kind) {
    for (int rank = -4; rank <= 4; ++rank) {
      params += Format("{0}_{1} | {0} | {1} | {2}\n", kind, 100 + rank, std::max(10000 + 2500 * rank, 2500));
      attributes += Format("{0}_{1} | {0} | {1} | {2}\n", kind, 100 + rank, 10 * std::abs(rank));
    }
  }
  FillTable<MasterBattleParamRank>(params.view());
  FillTable<MasterBattleAttributeRank>(attributes.view());
  FillTable<MasterBattleAnomalyEffectSet>(
      "AnomalyId:EnumBattleAnomaly | TurnRelease | ReleaseTurnNum | Param1 | Param2 | Param3 | Param4\n"
      "POISON     | 2 | 3 | 1000 | 0    | 0    | 0\n"
      "BURN       | 2 | 3 | 500  | 5000 | 0    | 0\n"
      "LACERATION | 2 | 3 | 7500 | 0    | 0    | 0\n"
      "BLAST      | 1 | 0 | 2500 | 3    | 0    | 0\n"
      "PARALYSIS  | 1 | 0 | 2500 | 5000 | 7500 | 0\n"
      "SLEEP      | 1 | 0 | 2500 | 5000 | 7500 | 5000\n"
      "FLASH      | 2 | 3 | 5000 | 0    | 0    | 0\n"
      "FROSTBITE  | 2 | 3 | 2500 | 0    | 0    | 0\n"
      "SOAKING    | 2 | 3 | 5000 | 2500 | 0    | 0\n"
      "MARKING    | 2 | 3 | 0    | 0    | 0    | 0");
}

}  // namespace

Arena::Arena() {
  if (!World::Exists()) _world.emplace();
  Log::OnMessage().Add(Guard(&calc, [this](LogKind kind, const String& text) {  // the log may outlive the arena
    if (kind != LogKind::DEBUG) complaints.push_back(text.str());
  }));
  FillArenaTables();
  BattleCommon::ForgetAll();
  battle.random.InitState(1);
  battle.hasRecommendedPower = true;
  BattleCommon::View = this;
  BattleCommon::Battle = &battle;
  calc.SetCoefs(
      {._powerCoef = 100, ._maxPowerCoef = 20, ._criticalCoef = 0, ._maxDamageValueCoef = 5, ._maxHealValueCoef = 2});
}

Arena::~Arena() {
  DictateDraws({});
  battle.random.script = nullptr;
  BattleCommon::ForgetAll();
}

template <class Unit>
Unit& Arena::Add(PartySide side, int unitNo, const ArenaUnit& values) {
  auto unit = std::make_unique<Unit>(&battle);
  unit->PartyType = side;
  unit->UnitNo = unit->PosNo = unitNo;
  unit->UnitName = unit->TavrinName = Format("unit{0}", unitNo);
  unit->StunThreshold = BaseBattleUnit::DefaultStunThreshold;
  unit->SetupBaseParams(values.hp, values.speed, values.attack, values.defense, values.intelligence);
  unit->Sp = values.sp;
  unit->AddPlainAttack();
  Unit& added = units.AddUnit(std::move(unit));
  units.ListUnits();
  return added;
}

UnitPlayer& Arena::AddPlayer(const ArenaUnit& values) {
  return Add<UnitPlayer>(PartySide::PLAYER, units.PlayerList.Count(), values);
}

UnitEnemy& Arena::AddEnemy(const ArenaUnit& values) {
  return Add<UnitEnemy>(PartySide::ENEMY, 3 + units.EnemyList.Count(), values);
}

UnitPlayer& Arena::AddFriend(const ArenaUnit& values) {
  return Add<UnitPlayer>(PartySide::FRIEND, 6 + units.FriendList.Count(), values);
}

BattleActiveSkillBase& Arena::AddSkill(BaseBattleUnit& unit, const ArenaSkill& values) {
  auto skill = std::make_unique<BattleActiveSkillBase>();
  skill->Id = skill->DisplayName = values.id;
  skill->ActiveSkillType = values.kind;
  skill->SkillTypeMain = skill->SkillTypeSub = values.type;
  skill->Target = values.target;
  skill->Attribute = values.attribute;
  skill->SkillRange = values.range;
  skill->BaseSpCost = values.sp;
  skill->Power = values.power;
  skill->HitCount = values.hitCount;
  skill->HitRate = values.hitRate;
  skill->CriticalRate = values.criticalRate;
  return unit.AddActiveSkill(std::move(skill));
}

BattlePassiveSkill& Arena::AddPassive(BaseBattleUnit& unit, const ArenaPassive& values) {
  BattlePassiveSkill& skill = *unit.PassiveSkillList.emplace_back(std::make_unique<BattlePassiveSkill>());
  skill.Id = skill.DisplayName = NameOf(values.kind);
  skill.UsesLeft = values.count;
  skill.HasUseLimit = values.count != 0;
  skill.IsActive = true;
  unit.IsSwitchablePassiveListStale = true;
  skill.Effects = std::make_unique<BattlePassiveSkillEffects>();
  skill.Effects->AtTiming.Effects.push_back(
      {.Id = "effect", .Kind = values.kind, .Subject = values.subject, .Value = values.value, .PassiveSkill = &skill});
  return skill;
}

void Arena::DictateDraws(std::initializer_list<float> values) {
  EXPECT_EQ(_draws.size(), 0u) << "dictated draws were not made";
  _draws = values;
  battle.random.script = this;
}

float Arena::Next(float min, float max) {
  if (_draws.empty()) {
    ADD_FAILURE() << "a draw from " << min << " to " << max << " was not dictated";
    return min;
  }
  float value = _draws.front();
  _draws.pop_front();
  EXPECT_TRUE(min <= value && value <= max) << value << " was dictated for a draw from " << min << " to " << max;
  return std::min(std::max(value, min), max);
}

ReceivedHit Arena::Hit(BaseBattleUnit& attacker, BaseBattleUnit& target, BattleActiveSkillBase* skill) {
  attacker.ChosenSkill = skill ? skill : attacker.PlainAttack;
  calc.CalcHit(attacker, {.UnitNo = target.UnitNo}, EnumBattleActiveSkillEffectTarget::SKILL_TARGET);
  return target.ReceivedHits.back();
}

}  // namespace velden
