#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/values/callback.h"
#include "engine/values/containers.h"

namespace velden {

// Many small pictures on few textures, so that a screen full of them takes few draw calls.
class SpriteAtlas {
 public:
  explicit SpriteAtlas(String name, std::vector<Sprite> sprites = {}) : name(std::move(name)) {
    for (Sprite& sprite : sprites) Add(std::move(sprite));
  }
  String name;
  Ref<Sprite> GetSprite(const String& wanted) const;  // the caller's own copy, "NAME(Clone)"; null: there is none
  void Add(Sprite sprite) { _sprites[sprite.name.str()] = std::move(sprite); }
  bool IsInUse() const;  // somebody holds a copy of one of its sprites

 private:
  std::unordered_map<std::string, Sprite> _sprites;
};

struct AtlasPicture {
  std::string name;
  Picture picture;
  Border border;
};
std::string PackAtlas(std::vector<AtlasPicture> pictures);  // the same pictures give the same bytes, in any order
std::vector<Sprite> UnpackAtlas(std::string_view bytes);    // throws if they are broken
std::uint64_t AtlasHeadSize(std::string_view bytes);        // the size of everything before the pixels
// Makes the same sprites without packing them. The pictures passed in have only their sizes; `read` fetches the pixels
// of one after another, so that only one is in memory beside the pages.
std::vector<Sprite> MakeAtlas(std::vector<AtlasPicture> unpaintedPictures,
                              const Func<Picture, const std::string&>& read);

}  // namespace velden
