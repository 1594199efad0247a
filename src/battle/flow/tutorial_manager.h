// Directs a tutorial battle: the conductor tells it where the battle stands, and asks whether it may go on.
#pragma once

namespace velden {

class BaseBattleUnit;
class BattleController;
class QuestManager;

// TODO: the scripts of the tutorial's battles and of the memory stone's lesson. Until then Init declines every battle.
class BattleTutorialManager {
 public:
  static constexpr auto MEMORYSTONE_QUEST_ID = "第1章_バトルクエスト_3_N";

  explicit BattleTutorialManager(BattleController&) {}
  bool Init(QuestManager*) { return false; }  // false: this is an ordinary battle
  void Setup() {}

  bool SkillSelectPreCheckForceTargetSelect(const BaseBattleUnit&) const { return false; }
  void SkillSelectPreForceTargetSelectEvent(BaseBattleUnit&) {}
  void SkillSelectEvent() {}
  bool SkillSelectCheckPlayEvent() const { return false; }  // true: it takes the tap
  void TargetSelectEvent() {}
  bool TargetSelectCheckPlayEvent() const { return false; }
  void DamageActionEvent(const BaseBattleUnit&) {}
  bool DamageActionCheckEndEvent() const { return true; }
  bool MemoryStoneCheckExistEvent() const { return false; }  // this is the stone's lesson
  bool MemoryStoneCheckIsNotUse() const { return false; }    // and none of its explanations is running
  void MemoryStoneEvent1() {}
  void MemoryStoneEvent2() {}
  void ClearDeadActionEvent() {}
  bool ClearDeadActionCheckEndEvent() const { return true; }
  void ClearEvent() {}  // it asks for the end request itself
};

}  // namespace velden
