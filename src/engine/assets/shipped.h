// Assets read straight from content/, without packing: the app's own, and during development all of them.
#pragma once
#include "engine/assets/asset.h"

namespace velden {

// An asset's name is its file's name up to the first dot. Pictures in a folder "…Atlas…" are the sprites of its
// SpriteAtlas. "panel.24.png" is sliced 24 pixels from each edge, "tab.8-4-8-12.png" at left, bottom, right and top.
// "NAME.json" is a template, "NAME.message.json" an asset of the kind "message".
struct Shipped {
  template <class T>
  static Ref<T> Load(const String& path) {  // null, and a line in the log, if there is none
    return Load(path, Asset::TypeOf<T>()).template As<T>();
  }
  static Asset Load(const String& path, Asset::Type type);
  // For "UI/Common/Atlas/panel", a copy of that atlas's sprite. Never null: if it is missing, a placeholder.
  static Ref<Sprite> GetSprite(const String& path);

  // Forgets the pictures that nobody shows. They are read again when they are needed.
  static void ReleaseUnusedPictures();
  // Called when a scene is left. Keeps what that scene or the one before it has asked for, so that going back is quick.
  static void ReleasePicturesOfFormerScenes();

  // For tests, which make many worlds: pictures stay loaded from one world to the next. (Not for tests that draw: a
  // renderer takes the pixels and leaves none for the next.)
  static void SharePictures();

  // All assets of a folder, or only the one called `name`, as bundles hold them. `problems` says what is wrong and
  // where.
  static std::vector<AssetSource> ReadSources(std::string_view folder, std::string_view name,
                                              std::vector<std::string>& problems);
};

}  // namespace velden
