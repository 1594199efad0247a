// Measures once how fast the device draws, and chooses the player's first resolution. Two riders play a skill, unheard
// and behind the interface:
//
//   auto* chooser = World::Current().Create<ResolutionChooser>("ResolutionChooser");
//   co_await chooser->StartTask(chooser->MeasureAndChoose());
#pragma once
#include "basics/define.h"
#include "engine/objects/component.h"

namespace velden {

class StagedAction;

class ResolutionChooser : public Component {
 public:
  Task MeasureAndChoose();          // releases the riders' tables; if a rider or skill is missing, it stays due
  void ChooseFor(float frameRate);  // and saves what it has chosen
  void LogChoice(std::uint32_t fps);

 private:
  TaskOf<bool> CreateSkills();
  TaskOf<double> MeasureFrameRate();

  std::vector<Ptr<StagedAction>> _skills;
};

}  // namespace velden
