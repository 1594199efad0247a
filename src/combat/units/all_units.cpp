// What happens to all units at once.
#include "api/quest/battle_start.h"
#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/rules/turn_counter.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

constexpr float LongestMotionDelay = 0.3f;

void QueueSpRecovery(BaseBattleUnit& unit, int amount, bool mayExceedMax) {
  unit.HpSpChanges.push_back({.Type = HpSpChange::TYPE::RECOVER_SP, .Value = amount, .MayExceedMax = mayExceedMax});
}

void AnnounceSpRecoveryPassives(const BaseBattleUnit& unit) {
  for (const auto& skill : unit.PassiveSkillList)
    if (skill->HasEffect(EnumBattleEffectPassiveSkillEffect::TURN_START_SP_RECOVER_UP, /*onlyIfOn=*/true))
      ShowCue(cue::PassivePop{&unit, skill.get(), cue::PassivePop::When::TURN_START});
}

void SetUpEventEffects(const UnitList& party, const List<Ref<CommonQuestTagEffects>>& tags) {
  if (tags.IsNull()) return;
  for (BaseBattleUnit* unit : party)
    for (const auto& tag : tags)
      if (tag && tag->TagOrder == unit->TagOrder) unit->EventBonus.Setup(*tag);
}

}  // namespace

void BattleUnits::ApplyEventEffects(const QuestManager& questManager) {
  SetUpEventEffects(PlayerList, questManager.SpecialEffectTagList);
  SetUpEventEffects(FriendList, questManager.RentalSpecialEffectTagList);
}

void BattleUnits::FillAllHp() {
  for (BaseBattleUnit* unit : _battle.IsRaid() ? PlayerAndFriendList : AllUnitList) unit->FillHp();
}

void BattleUnits::InitSp() {
  for (BaseBattleUnit* unit : PlayerAndFriendList) {
    unit->AddSp(BaseBattleUnit::ScaledSp(StartingSp, 0), /*mayExceedMax=*/false);
    int bonus = unit->SkillParams.ValueOf(SKILL_PARAM::SP_INIT_UP);
    if (bonus > 0) QueueSpRecovery(*unit, bonus, _battle.IsRaid());
  }
}

void BattleUnits::RecordTurnSp() {
  if (_battle.turns.Turn == 1) return;
  for (BaseBattleUnit* unit : PlayerAndFriendList) {
    if (unit->IsDeadOrVanished() || unit->IsFalling() || unit->UnitStatus.HasStatusBit(UNIT_STATUS::ST_EXHAUSTION))
      continue;
    int bonus = unit->TurnResetParams.GetParam(BattleUnitTurnResetParams::PARAM_TYPE::TURN_SP_RECOVER);
    QueueSpRecovery(*unit, BaseBattleUnit::ScaledSp(SpPerTurn, RateOf(bonus)), /*mayExceedMax=*/false);
    if (bonus > BattleUnitTurnResetParams::DefaultValue) AnnounceSpRecoveryPassives(*unit);
  }
}

void BattleUnits::EndWave() {
  for (BaseBattleUnit* unit : AllUnitList) unit->EndWave();
}

void BattleUnits::EndTurn() {
  for (BaseBattleUnit* unit : AllUnitList) unit->EndTurn();
}

void BattleUnits::DropLeftoverRetaliations() {
  for (BaseBattleUnit* unit : AllUnitList) unit->DropLeftoverRetaliations();
}

void BattleUnits::EnterNextWave() {
  for (BaseBattleUnit* unit : AllUnitList) unit->EnterNextWave();
  UnitList living = PlayerAndFriendList;
  living.RemoveAll([](auto* unit) { return unit->IsDead(); });
  DrawMotions(living, UNIT_MOTION::WAIT);
}

void BattleUnits::CoolDownSkills() {
  for (BaseBattleUnit* unit : AllUnitList) unit->CoolDownSkills();
}

void BattleUnits::ForgetRisen() {
  for (BaseBattleUnit* unit : AllUnitList) unit->HasJustRisen = false;
}

void BattleUnits::PlacePlayers() const { ShowCue(cue::UnitsPlaced{PlayerList}); }
void BattleUnits::PlaceEnemies() const { ShowCue(cue::UnitsPlaced{EnemyList}); }
void BattleUnits::PlaceFriends() const { ShowCue(cue::UnitsPlaced{FriendList}); }

void BattleUnits::ShowUnits(bool isPlayerVisible, bool isEnemyVisible, bool isFriendVisible) const {
  for (const UnitPlayer* unit : PlayerList) ShowUnit(isPlayerVisible, *unit);
  for (const UnitEnemy* unit : EnemyList) ShowUnit(isEnemyVisible, *unit);
  for (const UnitPlayer* unit : FriendList) ShowUnit(isFriendVisible, *unit);
}

void BattleUnits::ShowUnit(bool isVisible, const BaseBattleUnit& unit) {
  ShowCue(cue::UnitVisible{&unit, isVisible && !unit.HasVanished()});
}

float BattleUnits::DrawMotionDelay() { return _battle.random.DrawFloat(0, LongestMotionDelay); }

void BattleUnits::DrawMotions(const UnitList& unitList, UNIT_MOTION type) {
  for (int i = 0; i < unitList.Count(); ++i) {
    float delay = i == 0 ? 0 : DrawMotionDelay();
    ShowCue(cue::UnitMotion{unitList[i], type, delay});
  }
}

void BattleUnits::SetForm(BaseBattleUnit& unit, int formIndex) {
  unit.FormIndex = formIndex;
  ShowCue(cue::UnitFormSet{&unit});
}

}  // namespace velden
