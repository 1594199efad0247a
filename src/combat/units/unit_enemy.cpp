#include "combat/units/unit_enemy.h"

#include "api/tower/raid.h"
#include "basics/id.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/enemy_record.h"
#include "engine/objects/log.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "state/quest/quest_manager.h"

namespace velden {

void UnitEnemy::Load(const BattleEnemyUnitRecord& enemy, float hpRate, float paramRate) {
  SetRockKind(enemy.MasterTavrinCategoryId);
  LoadBase(enemy.MasterRiderCategoryId, enemy.MasterTavrinCategoryId, "");
  RiderRecord = RowOf<MasterRider>(enemy.MasterRiderId);
  if (RiderRecord) RiderPerson = LookOfRider(RiderRecord->Id);
  TagOrder = std::numeric_limits<std::uint32_t>::max();  // it is of no party
  ActionTable.Init(enemy.MasterActionTableId);
  VoiceOffset = enemy.VoiceOffset;
  EnemyId = enemy.Id;
  IsBoss = enemy.IsBoss;
  SetUnitParameter(enemy, hpRate, paramRate);
  AddPlainAttack();  // a second one: the table's own stays in the list, as stored battles name skills by their places
  LoadPassiveSkills(enemy);
  ActionTable.FindPassiveSkills();
  ResetStun();
  StunThreshold = enemy.StunValue;
  if (StunThreshold > 0) return;
  Log::Warning(Format("{0}の気絶値が設定されていません！", UnitName));
  StunThreshold = DefaultStunThreshold;
}

void UnitEnemy::LoadRaidBoss(const BattleEnemyUnitRecord& enemy, std::uint32_t currentHp) {
  Load(enemy, BattleCommon::WholeAmount, BattleCommon::WholeAmount);
  Hp = RoundTowardZero(currentHp);
  TavrinLevel = battle->quest->RaidBattleInfo->RaidBossLevel;
}

void UnitEnemy::SetUnitParameter(const BattleEnemyUnitRecord& enemy, float hpRate, float paramRate) {
  auto scaled = [&](std::uint32_t value) {
    return RoundTowardZero(static_cast<float>(value) * (paramRate / 10000.0f));
  };
  int maxHp = RoundTowardZero(enemy.Hp * static_cast<double>(hpRate / 10000.0f));
  SetupBaseParams(maxHp, scaled(enemy.Speed), scaled(enemy.Attack), scaled(enemy.Defense), scaled(enemy.Intelligence));
  AttributeResistance.SetupResistance(enemy.AttributeResistanceIds);
  AnomalyState.SetUpGuard(enemy.AnomalyResistanceIds);
}

void UnitEnemy::LoadPassiveSkills(const BattleEnemyUnitRecord& enemy) {
  for (const String& id : enemy.MasterRiderPassiveSkillIdList)
    if (IsId(id)) AddRiderPassive(id);
  for (const String& id : enemy.MasterTavrinPassiveSkillIdList)
    if (IsId(id)) AddTavrinPassive(id);
}

bool UnitEnemy::IsOfOneKindWith(const UnitEnemy& other) const {
  if (IsMonsterOnly()) return TavrinResourceId == other.TavrinResourceId;
  return RiderRecord && other.RiderRecord &&
         RiderRecord->MasterRiderCategoryId == other.RiderRecord->MasterRiderCategoryId;
}

void UnitEnemy::AddLetterIfTwin() {
  auto isTwin = [&](const UnitEnemy* other) { return other != this && IsOfOneKindWith(*other); };
  if (std::ranges::none_of(battle->units.EnemyList, isTwin)) return;
  const char letter[] = {static_cast<char>('A' + UnitNo - BattleUnits::FirstEnemyNo), '\0'};
  String& name = IsMonsterOnly() ? TavrinName : RiderName;
  name = Format("{0}{1}", name, String(std::string_view(letter)));
  SetUnitName();
}

std::string_view UnitEnemy::SpeciesOfRock(RockKind type) {
  if (type == RockKind::POWDER_ROCK) return "火薬岩";
  return type == RockKind::ORE_ROCK ? "鉱石岩" : "";
}

void UnitEnemy::SetRockKind(const String& speciesId) {
  _rock = RockKind::NONE;
  for (auto rock : {RockKind::POWDER_ROCK, RockKind::ORE_ROCK})
    if (speciesId.view() == SpeciesOfRock(rock)) _rock = rock;
  VanishesInDeath = NeverActs = IsRock();
}

List<EnumAttribute> AttackAttributesOf(const String& actionTableId) {
  UnitEnemy enemy;
  enemy.ActionTable.Init(actionTableId);
  auto attributes = List<EnumAttribute>::Empty();
  for (auto& skill : enemy.ActiveSkills)
    if (!attributes.Contains(skill->Attribute)) attributes.Add(skill->Attribute);
  return attributes;
}

}  // namespace velden
