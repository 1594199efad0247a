#include "combat/rules/judge_controller.h"

#include "combat/core/battle_common.h"
#include "combat/rules/turn_controller.h"
#include "combat/units/battle_unit_controller.h"
#include "combat/units/individual_status.h"
#include "engine/objects/log.h"
#include "master/quests/quest_conditions.h"
#include "master/system/constants.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

template <class Units>
bool AreAllDown(const Units& units) {
  return std::ranges::all_of(units, [](auto* unit) { return BattleJudgeController::CheckDeadUnit(*unit); });
}

}  // namespace

void BattleJudgeController::Setup(const QuestManager* quest) {
  using enum EnumQuestLoseConditionType;
  auto configured = MasterConfig::Instance().Get(static_cast<std::uint32_t>(EnumConfig::QUEST_TURN_LIMIT));
  _turnLimit = configured ? static_cast<int>(configured->Value) : 0;
  if (!quest) return;
  for (auto& condition : quest->CurrentLoseConditionList) {
    auto type = static_cast<EnumQuestLoseConditionType>(condition->ConditionType);
    if (type == LIMIT_TURN_OVER)
      _turnLimit = static_cast<int>(condition->ConditionContentValue);
    else if (type != ALL_DOWN)
      Log::Warning("未対応の敗北条件が指定されました。");
  }
}

bool BattleJudgeController::GetIsWin() { return AreAllDown(BattleCommon::UnitController->EnemyList); }

bool BattleJudgeController::IsPlayerAllDead() { return AreAllDown(BattleCommon::UnitController->PlayerAndFriendList); }

bool BattleJudgeController::CheckDeadUnit(const BaseBattleUnit& unit) {
  if (unit.IsVanish()) return true;
  bool isDefeated = unit.IsDead() || (unit.IsEnemy() && static_cast<const UnitEnemy&>(unit).IsNotActionOrder);
  return isDefeated && !BattleUnitController::IsEnableResurrectionUnit(unit) &&
         !unit.SkillIndividualStatus.CheckActive(INDIVIDUAL_STATUS::ZOMBIE);
}

int BattleJudgeController::GetRemainingTurn() const { return _turnLimit - BattleCommon::TurnController->Turn; }

}  // namespace velden
