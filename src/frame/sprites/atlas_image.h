#pragma once
#include "engine/ui/image.h"
#include "frame/sprites/atlas_field.h"

namespace velden {

// Shows a sprite of an atlas by its name, or a sprite that somebody has loaded.
class AtlasImage : public Image {
 public:
  AtlasField atlas{this, "atlas"};

  const String& spriteName() const { return _spriteName; }
  void SetSpriteName(const String& name);
  void SetSprite(const Ref<Sprite>& sprite);

  void Enabled() override;
  void Draw(const Brush& brush) override {  // draws nothing, instead of a plain field, until its sprite is loaded
    if (sprite) Image::Draw(brush);
  }

 private:
  Setting<String> _spriteName{this, "spriteName"};
};

}  // namespace velden
