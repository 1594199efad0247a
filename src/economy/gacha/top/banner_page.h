// A page of the top screen's two carousels: a banner's scenery and name, with its first featured riders in front.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"

namespace velden {

class GachaBannerPage : public Component {
 public:
  Task Set(String gachaId);  // ends when the pictures have loaded
  void SetFade(bool isFaded) const { _fade->SetActive(isFaded); }
  Ref<Sprite> sprite() const { return _banner->sprite; }
  Button& button() const { return *Get<Button>(); }

 private:
  void ArrangeFigures(int count) const;

  Setting<bool> _isMain{this, "_isMain", false};  // false: it is in the strip, and shows only a face
  Part<Image> _banner{this, "ImgBanner"};
  PartList<Image> _figures{this, "_figure"};  // from front to back
  Part<TextElement> _nameText{this, "_nameText"};
  Part<GameObject> _fade{this, "Fade"};
  OptionalPart<TextElement> _featuredText{this, "_featuredText"};
  OptionalPart<GameObject> _lockBlock{this, "BlockLock"};
  OptionalPart<TextElement> _lockText{this, "TxtLock"};
};

}  // namespace velden
