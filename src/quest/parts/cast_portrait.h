// A rider who appears in a story: the face, and the name below it. Its template is UI/Parts/Prefab/CastPortrait.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class CastPortrait : public Component {
 public:
  void Set(const String& personId);  // stays empty if the id names nobody
  void Created() override { _riderCanvas->alpha = 0; }

 private:
  Part<CanvasGroup> _riderCanvas{this, "_riderCanvas"};
  Part<AtlasImage> _riderImage{this, "_riderImg"};
  Part<GameObject> _riderNameFrame{this, "_riderNameFrameObj"};
  Part<TextElement> _riderNameText{this, "_riderNameText"};
  String _personId;
  LatestSprite _face;
};

}  // namespace velden
