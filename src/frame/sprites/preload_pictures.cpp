#include "frame/sprites/preload_pictures.h"

#include "engine/assets/shipped_preload.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/world.h"

namespace velden {

Task PreloadPictures(Component& owner, std::vector<std::string> paths) {
  Tasks loads;
  for (const std::string& path : paths)
    loads.Add(path.ends_with("/Atlas") ? PreloadShipped(path + "/SpriteAtlas", Asset::TypeOf<SpriteAtlas>())
                                       : PreloadShipped(path, Asset::TypeOf<Sprite>()));
  return owner.Together(std::move(loads));
}

}  // namespace velden
