#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/values/callback.h"
#include "engine/values/containers.h"

namespace velden {

// Many small pictures on few textures, so that a screen full of them is drawn at one go.
class SpriteAtlas {
 public:
  explicit SpriteAtlas(String name, std::vector<Sprite> sprites = {}) : name(std::move(name)) {
    for (Sprite& sprite : sprites) Add(std::move(sprite));
  }
  String name;
  Ref<Sprite> GetSprite(const String& wanted) const;  // a copy of the caller's own, "NAME(Clone)"; null: there is none
  void Add(Sprite sprite) { _sprites[sprite.name.str()] = std::move(sprite); }
  bool IsInUse() const;  // somebody holds a sprite's copy

 private:
  std::unordered_map<std::string, Sprite> _sprites;
};

struct AtlasPicture {
  std::string name;
  Picture picture;
  Border border;
};
std::string PackAtlas(std::vector<AtlasPicture> pictures);  // the same pictures, in any order, give the same bytes
std::vector<Sprite> UnpackAtlas(std::string_view bytes);    // throws where they are broken
std::uint64_t AtlasHeadSize(std::string_view bytes);        // of all that comes before the pixels
// Makes the same sprites without packing them. The pictures that it is given have only their sizes: `read` gives the
// pixels of one after another, so that only one of them needs memory beside the pages.
std::vector<Sprite> MakeAtlas(std::vector<AtlasPicture> unpaintedPictures,
                              const Func<Picture, const std::string&>& read);

}  // namespace velden
