// A material below a build-up's steps: how many the player holds, and how many the chosen step needs.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

struct BuildupMaterial;

// Its template is UI/Buildup/Prefab/MaterialSlot.
class BuildupMaterialSlot : public Component {
 public:
  void ShowHeld(const BuildupMaterial* item);  // null: no picture, and dashes

 private:
  Layout<AtlasImage> _image{this, "_image"};
  Layout<TextElement> _numText{this, "_numText"}, _needText{this, "_needText"};
  LatestSprite _icon;
};

}  // namespace velden
