// Directs a tutorial battle: the conductor tells it where the battle stands, and asks whether it may go on.
#pragma once
#include <optional>

#include "engine/objects/task.h"
#include "frame/input/input_locks.h"

namespace velden {

class BaseBattleUnit;
class BattleConductor;
class QuestManager;
struct BattleTutorialScript;

class BattleTutorial {
 public:
  static constexpr auto MemoryStoneQuestId = "第1章_バトルクエスト_3_N";

  // The moments at which an explanation may begin.
  enum class Hook { NONE, COMMAND, SITUATION, TARGET, DAMAGE, VICTORY, STONE_ATTACK, STONE_USED };

  explicit BattleTutorial(BattleConductor& conductor) : _conductor(conductor) {}
  BattleTutorial(const BattleTutorial&) = delete;
  ~BattleTutorial() { _life->over = true; }
  const Ref<Life>& life() const { return _life; }

  static bool IsPrologueStep();           // its battle has a fixed party and block, and no quest on the servers
  bool Init(QuestManager& questManager);  // false: this is an ordinary battle
  void PrepareStoneLesson() const;        // if this is one, once the units are built

  bool IsTargetForced(const BaseBattleUnit& actingUnit) const;
  void ForceTarget(BaseBattleUnit& actingUnit) const;
  void ExplainCommand();
  bool HoldsBackCommand() const;  // true: a command that is tapped waits for the explanation's end
  void ExplainTarget();
  bool HoldsBackTarget() const;
  void ExplainDamage(const BaseBattleUnit& actingUnit);
  bool IsExplainingDamage() const { return _runningHook == Hook::DAMAGE; }
  bool IsStoneLesson() const;
  bool IsExplainingStone() const { return _runningHook == Hook::STONE_ATTACK || _runningHook == Hook::STONE_USED; }
  void ExplainStoneAttack() { Explain(Hook::STONE_ATTACK); }
  void ExplainStoneUse() { Explain(Hook::STONE_USED); }
  void ExplainVictory();
  bool IsExplainingVictory() const { return _runningHook == Hook::VICTORY; }
  void ReportWin();  // and then ends the battle

  bool HasGuidesLeft() const;                // that ask for a choice: until then the player fights by hand
  void ReleaseTouches() { _block.reset(); }  // no explanation will come any more

 private:
  Hook NextHook() const;
  bool Explain(Hook hook);  // false: it is not due
  Task PlayExplanation();
  void GoOnFromChoice(Hook hook);
  Task Report();

  Ref<Life> _life = New<Life>();
  BattleConductor& _conductor;
  const BattleTutorialScript* _script = nullptr;
  int _explainedCount = 0;  // of its explanations
  Hook _runningHook = Hook::NONE;
  std::optional<TouchBlock> _block;  // between two explanations
};

}  // namespace velden
