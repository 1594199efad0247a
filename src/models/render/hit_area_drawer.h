// Shows a monster's hit area to developers, as a magenta sphere one meter wide.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

class MeshRenderer;

class HitAreaDrawer : public Component {
 public:
  static HitAreaDrawer* Instantiate(GameObject& parent);  // hidden
  void SetVisible(bool isVisible);

 private:
  Ptr<MeshRenderer> _meshRenderer;
};

}  // namespace velden
