#include "frame/sprites/latest_sprite.h"

#include "storage/assets/resource_loading.h"

namespace velden {

void LatestSprite::Load(Ptr<AtlasImage> image, const String& path, Action<> shown) {
  ResourceLoading::FetchSprite(
      path, [image, shown, requests = _latestRequest, number = ++*_latestRequest](Ref<Sprite> sprite) {
        if (!image || number != *requests) return;
        image->gameObject().SetActive(true);
        image->SetSprite(sprite);
        if (shown) shown();
      });
}

}  // namespace velden
