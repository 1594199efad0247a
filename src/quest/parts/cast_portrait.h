// A rider who appears in a story: the face, and the name below it. Its template is UI/Parts/Prefab/CastPortrait.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

// Formerly UiParts054Controller.
class CastPortrait : public Component {
 public:
  void Set(const String& mstRiderCategoryId);  // an id that names nobody leaves it empty
  void Created() override { _riderCanvas->alpha = 0; }

 private:
  Layout<CanvasGroup> _riderCanvas{this, "_riderCanvas"};
  Layout<AtlasImage> _riderImg{this, "_riderImg"};
  Layout<GameObject> _riderNameFrameObj{this, "_riderNameFrameObj"};
  Layout<TextElement> _riderNameText{this, "_riderNameText"};
  String _riderCategoryId;
  LatestSprite _face;
};

}  // namespace velden
