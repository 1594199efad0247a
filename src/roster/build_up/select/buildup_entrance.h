// The way into a build-up: the list of riders, or the steps of the tag that a party screen has asked for. It is over
// when its object has gone.
#pragma once
#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "roster/build_up/select/step_table.h"

namespace velden {

class StepSelectController;
class BuildupRiderListController;

class BuildupEntrance : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreed";

  // With a tag its rider, or its tavrin if it names one, is raised at once. Else the list chooses `riderId` at once, if
  // the player has him.
  void Init(BuildupType type, const std::optional<PartyPlace>& tag, const String& riderId);
  void Update() override;

 private:
  void OpenRiderList(BuildupType type, const String& riderId, bool isShortcut);

  Template<BuildupRiderListController> _riderListTemplate{this, "_riderListTemplate"};
  Template<StepSelectController> _stepsTemplate{this, "_stepsTemplate"};
  Ptr<GameObject> _screen;
};

}  // namespace velden
