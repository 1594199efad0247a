#pragma once
#include "frame/sprites/atlas_field.h"

namespace velden {

// Gives the sprite renderer or the image beside it a sprite, by name from its atlas or as it is.
class RenderAtlas : public Component {
 public:
  AtlasField atlas{this, "atlas"};
  Setting<String> spriteName{this, "spriteName"};

  void SetSprite() { SetSpriteFrom(atlas, spriteName); }
  void SetSprite(const String& name);
  void SetSprite(const Ref<Sprite>& sprite);                             // null: none
  void SetSpriteFrom(const Ref<SpriteAtlas>& from, const String& name);  // an unknown name changes nothing
  void Created() override;
};

}  // namespace velden
