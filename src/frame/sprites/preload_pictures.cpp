#include "frame/sprites/preload_pictures.h"

#include "engine/assets/shipped_preload.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/world.h"

namespace velden {

Task PreloadPictures(Component& owner, std::vector<std::string> paths) {
  std::vector<Started> loads;
  for (const std::string& path : paths)
    loads.push_back(owner.StartTask(path.ends_with("/Atlas")
                                        ? PreloadShipped(path + "/SpriteAtlas", Asset::Of<SpriteAtlas>())
                                        : PreloadShipped(path, Asset::Of<Sprite>())));
  for (Started& load : loads) co_await load;
}

}  // namespace velden
