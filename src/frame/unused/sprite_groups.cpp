#include "frame/unused/sprite_groups.h"

#include "engine/motion/screen_painter.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(SpriteAtlasMask)
VELDEN_COMPONENT(SpriteRendererGroup)

void SpriteAtlasMask::Created() {
  if (static_cast<std::uint32_t>(spriteIndex) < static_cast<std::uint32_t>(spriteNameList->Length()))
    SetMaskSprite(spriteNameList.value[spriteIndex]);
}

void SpriteAtlasMask::SetMaskSprite(const String& name) {
  if (!atlas) return;
  if (Ref<Sprite> sprite = atlas->GetSprite(name))
    SetMaskSprite(sprite);
  else
    Log::Debug("スプライトが見つかりませんでした");
}

void SpriteAtlasMask::SetMaskSprite(const Ref<Sprite>& sprite) {
  if (auto* mask = Get<SpriteMask>()) mask->sprite = sprite;
}

void SpriteAtlasMask::SetMaskSpriteAndAtlas(const Ref<SpriteAtlas>& spriteAtlas, const String& name) {
  atlas = spriteAtlas;
  SetMaskSprite(name);
}

void SpriteRendererGroup::SetAlpha(float value) {
  if (value == _alpha) return;
  _alpha = value;
  PaintAlpha();
}

void SpriteRendererGroup::SetIgnoreParentGroups(bool value) {
  if (value == _ignoresParentGroups) return;
  _ignoresParentGroups = value;
  PaintAlpha();
}

// From the outside in: an inner group paints its own part again.
void SpriteRendererGroup::PaintAlpha() const {
  float shown = _alpha * (_ignoresParentGroups ? 1 : AlphaOfGroupsAbove());
  for (SpriteRenderer* renderer : gameObject().GetInChildren<SpriteRenderer>(/*inactiveToo=*/true))
    renderer->color->a = shown;
  for (SpriteRendererGroup* group : gameObject().GetInChildren<SpriteRendererGroup>(/*inactiveToo=*/true))
    if (&group->gameObject() != &gameObject()) group->PaintAlpha();
}

float SpriteRendererGroup::AlphaOfGroupsAbove() const {
  float product = 1;
  for (GameObject* at = gameObject().parent(); at; at = at->parent())
    if (auto* group = at->Get<SpriteRendererGroup>()) {
      product *= group->_alpha;
      if (group->_ignoresParentGroups) break;
    }
  return product;
}

}  // namespace velden
