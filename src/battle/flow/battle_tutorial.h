// Directs a tutorial battle: the conductor tells it how far the battle is, and asks whether to go on.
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

  static bool IsPrologueStep();           // with a fixed party and block, and no quest on the servers
  bool Init(QuestManager& questManager);  // false: this is an ordinary battle
  void PrepareStoneLesson() const;        // only acts in the stone's lesson; call it once the units are built

  bool IsTargetForced(const BaseBattleUnit& actingUnit) const;
  void ForceTarget(BaseBattleUnit& actingUnit) const;
  void ExplainCommand();
  bool HoldsBackCommand() const;  // true: a tapped command waits until the explanation ends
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
  void ReportWin();  // to the servers, then ends the battle

  bool HasGuidesLeft() const;                // that ask for a choice; until they are over, the player fights by hand
  void ReleaseTouches() { _block.reset(); }  // when no more explanations will come

 private:
  Hook NextHook() const;
  bool Explain(Hook hook);  // false: it isn't due
  Task PlayExplanation();
  void GoOnFromChoice(Hook hook);
  Task Report();

  Ref<Life> _life = New<Life>();
  BattleConductor& _conductor;
  const BattleTutorialScript* _script = nullptr;
  int _explainedCount = 0;  // how many explanations have been shown
  Hook _runningHook = Hook::NONE;
  std::optional<TouchBlock> _block;  // held between two explanations
};

}  // namespace velden
