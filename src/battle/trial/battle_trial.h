// The developers' scene "BattleTrial": any quest or raid of the content, on the battle's screen, without the servers.
// VELDEN_QUEST=ID (of a quest or a raid's boss) begins that one at once. After a battle, this scene comes back.
#pragma once
#include "battle/flow/battle_conductor.h"
#include "battle/trial/play_setup.h"
#include "engine/objects/fields.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/dropdown.h"

namespace velden {

class BattleTrial : public Component {
 public:
  static void LoadContent();  // all tables, and a player past the tutorial

  void FirstFrame() override;
  void Update() override;
  void Destroyed() override { _conductor.reset(); }

 private:
  void SetUpChosen() const;
  Task Fight();

  Part<GameObject> _panel{this, "_panel"};
  Part<Dropdown> _quest{this, "_quest"}, _party{this, "_party"}, _level{this, "_level"}, _autoType{this, "_play"};
  Part<Button> _startButton{this, "_startButton"};
  std::vector<PlayQuest> _quests;  // quests, then raids, which have no category
  std::unique_ptr<BattleConductor> _conductor;
};

}  // namespace velden
