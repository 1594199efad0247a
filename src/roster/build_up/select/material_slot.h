// A material below a build-up's steps: how many the player holds, and how many the chosen step needs.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

struct BuildupMaterial;

// Its template is UI/Buildup/Prefab/MaterialSlot.
class BuildupMaterialSlot : public Component {
 public:
  void ShowMaterial(const BuildupMaterial* item);  // null shows dashes and no picture

 private:
  Part<AtlasImage> _image{this, "_image"};
  Part<TextElement> _numText{this, "_numText"}, _needText{this, "_needText"};
  LatestSprite _icon;
};

}  // namespace velden
