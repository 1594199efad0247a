#include "combat/rules/battle_judge.h"

#include "combat/battle.h"
#include "combat/units/individual_status.h"
#include "engine/objects/log.h"
#include "master/quests/quest_conditions.h"
#include "master/system/constants.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

template <class Units>
bool AreAllDown(const Units& units) {
  return std::ranges::all_of(units, [](auto* unit) { return BattleJudge::IsDownForGood(*unit); });
}

}  // namespace

void BattleJudge::Setup(const QuestManager* quest) {
  using enum EnumQuestLoseConditionType;
  _turnLimit = static_cast<int>(ConstantOf(EnumConfig::QUEST_TURN_LIMIT));
  if (!quest) return;
  for (auto& condition : quest->CurrentLoseConditionList) {
    auto type = static_cast<EnumQuestLoseConditionType>(condition->ConditionType);
    if (type == LIMIT_TURN_OVER)
      _turnLimit = static_cast<int>(condition->ConditionContentValue);
    else if (type != ALL_DOWN)
      Log::Warning("未対応の敗北条件が指定されました。");
  }
}

bool BattleJudge::IsWon() const { return AreAllDown(_battle.units.EnemyList); }

bool BattleJudge::IsLost() const { return AreAllDown(_battle.units.PlayerAndFriendList); }

bool BattleJudge::IsDownForGood(const BaseBattleUnit& unit) {
  if (unit.HasVanished()) return true;
  bool isDefeated = unit.IsDead() || (unit.IsEnemy() && static_cast<const UnitEnemy&>(unit).NeverActs);
  return isDefeated && !BattleUnits::WillReturn(unit) &&
         !unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE);
}

int BattleJudge::TurnsLeft() const { return _turnLimit - _battle.turns.Turn; }

}  // namespace velden
