#include "frame/sprites/atlas_image.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(AtlasImage)

void AtlasImage::SetSpriteName(const String& name) {
  if (name == m_SpriteName.value) return;
  m_SpriteName = name;
  if (atlas) sprite = atlas->GetSprite(name);
}

void AtlasImage::SetSprite(const Ref<Sprite>& value) {
  sprite = value;
  if (!value) return;
  m_SpriteName = value->name.Replace("(Clone)", "");
  if (atlas && !atlas->GetSprite(m_SpriteName)) atlas = nullptr;  // it never comes back from there
}

void AtlasImage::Enabled() {
  if (atlas && !sprite) SetSprite(atlas->GetSprite(m_SpriteName));
}

}  // namespace velden
