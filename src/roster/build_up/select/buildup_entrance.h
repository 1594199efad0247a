// Opens a build-up: with the list of riders, or with the steps of the tag that a party screen has asked for. Its
// object is destroyed as soon as the player leaves.
#pragma once
#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "roster/build_up/select/step_table.h"

namespace velden {

class BuildupStepScreen;
class BuildupRiderScreen;

class BuildupEntrance : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreed";

  // With a tag, opens the steps of its rider; for LEVELUP, those of its tavrin if it names one. Without a tag, opens
  // the list of riders, where `riderId` is chosen at once if he is listed.
  void Init(BuildupType type, const std::optional<EditorPlace>& tag, const String& riderId);
  void Update() override;

 private:
  void OpenRiderList(BuildupType type, const String& riderId, bool isFromOtherScene);

  Template<BuildupRiderScreen> _riderListTemplate{this, "_riderSelectObj"};
  Template<BuildupStepScreen> _stepsTemplate{this, "_levelBreakSelectController"};
  Ptr<GameObject> _screen;
};

}  // namespace velden
