// Many assets in one file, found by name: what the client downloads and keeps on the device.
#pragma once
#include <memory>

#include "engine/assets/asset.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"

namespace velden {

// A load on a worker thread. `isDone` is set on the main thread, at the input stage.
template <class T>
struct BackgroundLoad {
  bool isDone = false;
  T result{};
};

// Names are not case-sensitive. Assets live as long as somebody holds them, even after their bundle is gone.
class AssetBundle {
 public:
  // If the file is missing or broken, gives null and logs the file's name.
  static Ref<AssetBundle> FromFile(const String& path);
  // `restore` gets the file's first 512 bytes and mends them; the result is read in their place.
  static Ref<AssetBundle> FromScrambledFile(const String& path, const Action<std::string&>& restore);
  static Ref<AssetBundle> FromBytes(std::string bytes, const String& origin);
  static Ref<BackgroundLoad<Ref<AssetBundle>>> FromFileAsync(const String& path);

  template <class T>
  Ref<T> LoadAsset(const String& name) const {  // null: not there, of another kind, or broken
    return LoadAsset(name, Asset::TypeOf<T>()).template As<T>();
  }
  Asset LoadAsset(const String& name, Asset::Type type) const;
  Ref<BackgroundLoad<Asset>> LoadAssetAsync(const String& name, Asset::Type type) const;
  bool Contains(const String& name) const;
  void ReleaseUnused() const;  // drops the assets that nobody holds any more; they are read again when needed
  Array<String> GetAllAssetNames() const;

 private:
  struct File;
  std::shared_ptr<File> _file;
};

// All bundles that were published together, and what each needs. It is the asset "AssetBundleManifest".
class AssetBundleManifest {
 public:
  struct Entry {
    String hash;
    Array<String> dependencies;  // direct and indirect
  };
  Array<String> GetAllDependencies(const String& bundle) const;  // empty: none, or no such bundle
  String GetAssetBundleHash(const String& bundle) const;         // null: no such bundle
  Dictionary<String, Entry> entries = Dictionary<String, Entry>::Empty();
};
void ReadAsset(const AssetSource& from, Ref<AssetBundleManifest>& to);

}  // namespace velden
