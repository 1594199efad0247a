// Assets read as they lie in content/, without packing: the app's own, and all of them during development.
#pragma once
#include "engine/assets/asset.h"

namespace velden {

// A file's name up to the first dot is its asset's. Pictures in a folder "…Atlas…" are the sprites of its SpriteAtlas;
// "panel.24.png" is sliced 24 pixels from its edges, "tab.8-4-8-12.png" left, bottom, right and top. "NAME.json" is a
// template, "NAME.message.json" an asset of the kind "message".
struct Shipped {
  template <class T>
  static Ref<T> Load(const String& path) {  // null, and a line in the log, where there is none
    return Load(path, Asset::TypeOf<T>()).template As<T>();
  }
  static Asset Load(const String& path, Asset::Type type);
  // "UI/Common/Atlas/panel" is a copy of that atlas's sprite. Never null: a missing one is a placeholder.
  static Ref<Sprite> GetSprite(const String& path);

  // Forgets the pictures that nobody shows. They are read again when they are needed.
  static void ReleaseUnusedPictures();
  // When a scene is left: only those that neither it nor the one before has asked for, so that the way back is quick.
  static void ReleasePicturesOfFormerScenes();

  // For tests, which make many worlds: pictures that one of them has read are there for the next. (Not where worlds are
  // drawn: a renderer takes the pixels and leaves none to another.)
  static void SharePictures();

  // All assets of a folder, or the one of that name, as bundles hold them. `problems` names what is wrong and where.
  static std::vector<AssetSource> ReadSources(std::string_view folder, std::string_view name,
                                              std::vector<std::string>& problems);
};

}  // namespace velden
