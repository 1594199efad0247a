// The scene "Battle": loads the tables, steps the conductor once a frame, tells the servers how the battle ended, and
// leaves.
#pragma once
#include "battle/flow/battle_conductor.h"
#include "engine/objects/component.h"

namespace velden {

class Refresh;
struct AnyCall;

class BattleScene : public Component {
 public:
  static inline bool hasScreen = true;  // tests may switch it off to fight much faster

  BattleConductor* Conductor() const { return _conductor.get(); }  // null if there is no quest

  void Created() override;
  void FirstFrame() override;
  void Update() override;
  void Paused(bool isPaused) override;
  void Destroyed() override;

 private:
  enum class State { LOADING, FIGHTING, OVER };

  Task Begin();
  Task Load();
  Task ReportEnd(bool takesScreenshot);
  Task ReportRetire(RetireReason retireId);
  Task PlayPrologueAgain();                                          // after a defeat
  TaskOf<bool> Conclude(List<Ref<AnyCall>> calls, Refresh refresh);  // false: the title follows
  void GiveUp();
  Task TellOfFault();
  void LeaveForTheTitle();

  Ptr<QuestManager> _quest;
  std::unique_ptr<BattleConductor> _conductor;
  State _state = State::LOADING;
};

}  // namespace velden
