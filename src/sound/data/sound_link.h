// How one sound asset names another: by its path, loaded on first use.
#pragma once
#include "engine/assets/asset.h"

namespace velden {

// Looks first in what the app ships, since the title has sounds before any download.
Asset LoadSoundAsset(const String& path, Asset::Type type);
bool ReadSetting(const Json& from, String& to);

template <class T>
class SoundLink {
 public:
  SoundLink() = default;
  SoundLink(Ref<T> asset) : _asset(std::move(asset)) {}

  const Ref<T>& Get() const {  // on the main thread; null: none is named, or it is missing or broken
    if (!_path.IsNull()) _asset = LoadSoundAsset(std::exchange(_path, nullptr), Asset::TypeOf<T>()).template As<T>();
    return _asset;
  }
  bool IsPart() const { return _path.Contains("#"); }  // of a recording, and not loaded yet
  friend bool ReadSetting(const Json& from, SoundLink& to) {
    to._asset = nullptr;
    return ReadSetting(from, to._path);
  }

 private:
  mutable String _path;
  mutable Ref<T> _asset;
};

}  // namespace velden
