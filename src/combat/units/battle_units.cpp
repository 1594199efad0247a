// The set-up of the units, their lists and lookups, and their death and return.
#include "combat/units/battle_units.h"

#include <ranges>

#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "combat/skills/tuning_assets.h"
#include "engine/objects/log.h"
#include "master/battle/blocks.h"
#include "master/quests/quest_families.h"
#include "master/system/constants.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

using RevivalType = BattleUnits::REVIVAL_TYPE;

template <class Units, class Match>
BaseBattleUnit* FirstUnit(const Units& units, Match match) {
  for (BaseBattleUnit* unit : units)
    if (match(*unit)) return unit;
  return nullptr;
}

BaseBattleUnit* FirstInsteadOfDead(const UnitList& side) {
  Log::Error("死亡ユニットが存在しません！");
  return side.IsEmpty() ? nullptr : side[0];
}

// The last of the fired passives that brings the unit back decides how.
RevivalType RevivalByFiredPassives(const BaseBattleUnit& unit) {
  using enum EnumBattleEffectPassiveSkillEffect;
  for (const auto& fired : std::views::reverse(unit.FiredPassives)) {
    if (!fired.PassiveSkill) continue;
    if (fired.PassiveSkill->HasEffect(RESURRECTION_ONLY_ONCE, /*onlyIfOn=*/false)) return RevivalType::RESURRECTION;
    if (fired.PassiveSkill->HasEffect(ZOMBIE, /*onlyIfOn=*/false)) return RevivalType::ZOMBIE;
  }
  return RevivalType::NONE;
}

bool IsLandedResurrection(const EffectResult& result) {
  return result.Outcome == EFFECT_OUTCOME::HIT && result.Effect && result.Effect->ReachesTheDead();
}

}  // namespace

BattleUnits::BattleUnits(Battle& battle) : _battle(battle), _life(New<Life>()) {}
BattleUnits::~BattleUnits() { _life->over = true; }

void BattleUnits::Setup() {
  auto config = [](EnumConfig name) { return RoundTowardZero(ConstantOf(name)); };
  SpPerTurn = config(EnumConfig::TURN_START_SP_RECOVER);
  StartingSp = config(_battle.IsRaid() ? EnumConfig::RAID_INIT_SP : EnumConfig::INIT_SP);
  AutoHealMaxHpRatio = static_cast<float>(config(EnumConfig::AUTO_HP_HEAL_RATE)) / 100.0f;
  FullStoneCharge = config(EnumConfig::MEMORY_STONE_MAX_POINT);
  StoneChargePerSkill = config(EnumConfig::MEMORY_STONE_ADD_POINT);
}

Task BattleUnits::LoadPowerCoefAsset() {
  PowerCoefs = co_await ResourceLoading::Load<BattlePowerCoefAsset>(BattlePowerCoefAsset::Path);
}

UnitPlayer& BattleUnits::AddUnit(std::unique_ptr<UnitPlayer> unit) {
  (unit->IsPlayer() ? PlayerList : FriendList).Add(unit.get());
  return static_cast<UnitPlayer&>(*_units.emplace_back(std::move(unit)));
}

UnitEnemy& BattleUnits::AddUnit(std::unique_ptr<UnitEnemy> unit) {
  EnemyList.Add(unit.get());
  return static_cast<UnitEnemy&>(*_units.emplace_back(std::move(unit)));
}

void BattleUnits::ListUnits() {
  PlayerAndEnemyList = PlayerList;
  PlayerAndEnemyList.AddRange(EnemyList);
  PlayerAndFriendList = PlayerList;
  PlayerAndFriendList.AddRange(FriendList);
  AllUnitList = PlayerAndEnemyList;
  AllUnitList.AddRange(FriendList);
  _byUnitNo.fill(nullptr);
  for (BaseBattleUnit* unit : AllUnitList) _byUnitNo.at(unit->UnitNo) = unit;
}

void BattleUnits::AddLettersToTwins() {
  for (UnitEnemy* enemy : EnemyList) enemy->AddLetterIfTwin();
}

void BattleUnits::RemoveEnemies() {
  for (UnitEnemy* enemy : EnemyList) ShowCue(cue::UnitDestroyed{enemy});
  EnemyList.Clear();
}

BaseBattleUnit* BattleUnits::UnitAt(int posNo) const {
  return FirstUnit(AllUnitList, [&](auto& unit) { return unit.PosNo == posNo; });
}

int BattleUnits::IndexOf(const BaseBattleUnit& unit) const {
  auto found = std::ranges::find(AllUnitList, &unit);
  return found == AllUnitList.end() ? -1 : static_cast<int>(found - AllUnitList.begin());
}

UnitEnemy* BattleUnits::GetBossUnit() const {
  auto boss = std::ranges::find_if(EnemyList, &UnitEnemy::IsBoss);
  return boss == EnemyList.end() ? nullptr : *boss;
}

BaseBattleUnit* BattleUnits::FirstStandingOf(bool isPlayerSide) const {
  return FirstUnit(AllUnitList, [&](auto& unit) { return unit.IsPlayerOrFriend() == isPlayerSide && !unit.IsDead(); });
}

BaseBattleUnit* BattleUnits::DrawPlayerUnit() const {
  UnitList standing = PlayerAndFriendList;
  standing.RemoveAll([](auto* unit) { return unit->IsDeadOrVanished() || unit->IsFalling(); });
  return DrawUnit(standing);
}

std::uint32_t BattleUnits::PartyPower() const {
  std::uint32_t sum = 0;
  for (const UnitPlayer* unit : PlayerList) sum += unit->CombatPower;
  return sum;
}

std::uint32_t BattleUnits::RecommendedPowerOf(const QuestManager& questManager) {
  EnumQuestCategory category = questManager.QuestCategory;
  if (category < EnumQuestCategory::STORY_QUEST || category > EnumQuestCategory::COMMISSION_QUEST) return 0;
  auto quest = QuestFamily::Of(category).GetQuest(questManager.QuestId);
  return quest ? MasterBattleBlockSet::RecommendedPower(quest->MasterBattleBlockSetId) : 0;
}

BaseBattleUnit* BattleUnits::GetLastDeadPlayer() const {
  auto* last = FirstUnit(std::views::reverse(_deadUnits), [](auto& unit) { return unit.IsPlayerOrFriend(); });
  return last ? last : FirstInsteadOfDead(PlayerAndFriendList);
}

BaseBattleUnit* BattleUnits::GetLastDeadEnemy() const {
  BaseBattleUnit* last = nullptr;
  for (BaseBattleUnit* unit : std::views::reverse(_deadUnits)) {
    const UnitEnemy* enemy = AsEnemy(*unit);
    if (!enemy) continue;
    if (enemy->IsBoss) return unit;
    if (!last && !enemy->NeverActs) last = unit;
  }
  return last ? last : FirstInsteadOfDead(EnemyList);
}

RevivalType BattleUnits::PassiveRevivalOf(const BaseBattleUnit& unit) {
  using enum EnumBattleEffectPassiveSkillEffect;
  if (unit.WillRise || unit.GetPassiveSkill(RESURRECTION_ONLY_ONCE)) return RevivalType::RESURRECTION;
  return unit.GetPassiveSkill(ZOMBIE) ? RevivalType::ZOMBIE : RevivalType::NONE;
}

RevivalType BattleUnits::RevivalOf(const BaseBattleUnit& unit) {
  if (RevivalType type = PassiveRevivalOf(unit); type != RevivalType::NONE) return type;
  if (RevivalType type = RevivalByFiredPassives(unit); type != RevivalType::NONE) return type;
  if (unit.PendingRevival && unit.PendingRevival->Type != RevivalType::NONE) return unit.PendingRevival->Type;
  bool isRevived = std::ranges::any_of(unit.EffectResults, IsLandedResurrection);
  return isRevived ? RevivalType::RESURRECTION : RevivalType::NONE;
}

bool BattleUnits::WillReturn(const BaseBattleUnit& unit) {
  return !unit.HasVanished() && RevivalOf(unit) != RevivalType::NONE;
}

bool BattleUnits::IsLastOfSide(const BaseBattleUnit& targetUnit) const {
  if (targetUnit.IsEnemy() && !_battle.waves.IsLastWave()) return false;
  return std::ranges::all_of(GetSideList(targetUnit.IsPlayerOrFriend()), [&](const BaseBattleUnit* unit) {
    return unit == &targetUnit || (unit->IsDeadOrVanished() && !WillReturn(*unit));
  });
}

}  // namespace velden
