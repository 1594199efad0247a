#include "frame/sprites/render_atlas.h"

#include "engine/motion/screen_painter.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/ui/image.h"

namespace velden {

VELDEN_COMPONENT(RenderAtlas)

void RenderAtlas::Created() {
  if (atlas) SetSprite(atlas->GetSprite(spriteName));
}

void RenderAtlas::SetSprite(const String& name) {
  spriteName = name;
  SetSpriteFrom(atlas, name);
}

void RenderAtlas::SetSprite(const Ref<Sprite>& sprite) {
  if (auto* renderer = Get<SpriteRenderer>()) renderer->sprite = sprite;
  if (auto* image = Get<Image>()) image->sprite = sprite;
}

void RenderAtlas::SetSpriteFrom(const Ref<SpriteAtlas>& from, const String& name) {
  if (Ref<Sprite> sprite = from ? from->GetSprite(name) : nullptr)
    SetSprite(sprite);
  else
    Log::Debug("スプライトが見つかりませんでした");
}

}  // namespace velden
