// The menu that leads from a tag of a party to its build-ups, in the scene "Buildup".
#pragma once
#include "frame/scenes/scene_opening.h"
#include "frame/screens/modal.h"

namespace velden {

class BuildupMenuModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/BuildupMenuModal";
  // `onReturn`: what the present scene opens when the player comes back.
  void Open(const EditorPlace& tag, const SceneOpening& onReturn);

 private:
  void Leave(ScenePage page, EditorPlace tag);

  Part<Button> _buildUpRiderButton{this, "_buildUpRiderButton"}, _buildUpTavrinButton{this, "_buildUpTavrinButton"};
  SceneOpening _onReturn;
  Part<Button> _riderPotentialButton{this, "_riderPotentialButton"}, _trustButton{this, "_trustButton"};
};

}  // namespace velden
