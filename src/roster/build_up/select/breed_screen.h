// The way into a build-up: the list of riders, or the steps of the tag that a party screen has asked for. It is over
// when its object has gone.
#pragma once
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "roster/build_up/select/step_table.h"

namespace velden {

class BuildupBreedLevelBreakSelectController;
class BuildupRiderListController;

class BuildupBreedController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreed";
  String RiderIdDirect = NoId;  // before Init: the rider whom the list chooses at once

  // With a tag its rider, or its tavrin if it names one, is raised at once.
  void Init(BuildupBreedType type, const std::optional<PartyPlace>& tag);
  void Update() override;

 private:
  void OpenRiderList(BuildupBreedType type, bool isShortcut);

  Template<BuildupRiderListController> _riderSelectObj{this, "_riderSelectObj"};
  Template<BuildupBreedLevelBreakSelectController> _levelBreakSelectController{this, "_levelBreakSelectController"};
  Ptr<GameObject> _screen;
};

}  // namespace velden
