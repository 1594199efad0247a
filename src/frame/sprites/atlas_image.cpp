#include "frame/sprites/atlas_image.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(AtlasImage)

void AtlasImage::SetSpriteName(const String& name) {
  if (name == _spriteName.value) return;
  _spriteName = name;
  if (atlas) sprite = atlas->GetSprite(name);
}

void AtlasImage::SetSprite(const Ref<Sprite>& value) {
  sprite = value;
  if (!value) return;
  _spriteName = value->name.Replace("(Clone)", "");
  if (atlas && !atlas->GetSprite(_spriteName)) atlas = nullptr;  // Enabled couldn't get the sprite from there
}

void AtlasImage::Enabled() {
  if (atlas && !sprite) SetSprite(atlas->GetSprite(_spriteName));
}

}  // namespace velden
