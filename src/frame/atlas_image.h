#pragma once
#include "engine/assets/sprite_atlas.h"
#include "engine/ui/image.h"

namespace velden {

// Shows a sprite of an atlas by its name, or a sprite that somebody has loaded.
class AtlasImage : public Image {
 public:
  Setting<String> atlasPath{this, "atlas"};  // what a template begins with: "UI/Common/Atlas"
  Ref<SpriteAtlas> atlas;

  const String& spriteName() const { return m_SpriteName; }
  void SetSpriteName(const String& name);
  void SetSprite(const Ref<Sprite>& sprite);

  void Created() override;
  void Enabled() override;

 private:
  Setting<String> m_SpriteName{this, "spriteName"};
};

}  // namespace velden
