// Every picture, template and setting that screens load: by bundle and name, with the scenes in which it is needed.
// Screens ask for them through ResourceLoading (resource_loading.h).
#pragma once
#include "basics/singleton.h"
#include "engine/assets/asset.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "storage/assets/load_handle.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class AssetBundle;
enum class ContentSource : std::int32_t;

class ResourceManager : public SingletonSceneComponent<ResourceManager> {
 public:
  // Chooses where bundles are read from: what was downloaded, or the set that the app ships. False: nothing changes.
  bool Initialize(const Dictionary<String, std::uint64_t>& lifeSpanList, ContentSource source);
  bool IsReady = false;

  // Bundle names are in lower case. Null: not there, broken, or of another type.
  template <class T>
  Ref<T> LoadAsset(const String& bundleName, const String& assetName, std::uint64_t lifeSpan) {
    return LoadAsset(bundleName, assetName, lifeSpan, Asset::TypeOf<T>()).template As<T>();
  }
  template <class T>
  Ref<LoadHandle<T>> LoadAssetAsync(const String& bundleName, const String& assetName, std::uint64_t lifeSpan) {
    auto handle = New<LoadHandle<T>>();
    LoadAssetAsync(bundleName, assetName, lifeSpan, Asset::TypeOf<T>(),
                   [handle](const Asset& asset) { handle->SetAsset(asset.As<T>()); });
    return handle;
  }
  Asset LoadAsset(const String& bundleName, const String& assetName, std::uint64_t lifeSpan, Asset::Type type);
  TaskOf<Asset> Load(String bundleName, String assetName, std::uint64_t lifeSpan, Asset::Type type);
  void LoadAssetAsync(const String& bundleName, const String& assetName, std::uint64_t lifeSpan, Asset::Type type,
                      Action<const Asset&> finished);

  // Whole bundles, with those that they need.
  void LoadAssetBundle(const String& bundleName, std::uint64_t lifeSpan);
  bool IsBundleLoaded(const String& bundleName) const;
  Ref<AssetBundle> GetAssetBundle(const String& bundleName) const;
  void SetLifeSpan(const String& bundleName, std::uint64_t lifeSpan);  // forgets earlier ones
  void UnloadAssetBundle(const String& bundleName);
  void UnloadAllAssetBundles();
  void UnloadAndReleaseAll();

  // Assets loaded since the last change of scene are cached, by "bundle@asset".
  template <class T>
  Ref<T> GetCachedObject(const String& bundleName, const String& assetName) const {
    const Asset* cached = _objectCache.Find(CacheKeyOf(bundleName, assetName));
    return cached ? cached->As<T>() : nullptr;
  }
  const Dictionary<String, Asset>& ObjectCache() const { return _objectCache; }
  void ReleaseAssetCache(const String& groupName, const String& assetName);
  void ReleaseAssetCache(const String& groupName);  // a bundle, or a folder of bundles
  template <class T>
  void ReleaseAssetCache() {
    ReleaseAssetCache(Asset::TypeOf<T>());
  }
  void ReleaseAssetCache(Asset::Type type);
  void ReleaseWholeAssetCache();

  Ref<Sprite> PlaceholderSprite() const { return nullptr; }  // for a missing sprite; there is none
  void LogBundles() const;
  void LogCache() const;

  struct AssetBundleInfo {
    String BundleName, AssetName, LoadedSceneName;
    std::uint64_t LifeSpanFlags = 0;
  };
  List<AssetBundleInfo> loadedBundles = List<AssetBundleInfo>::Empty();     // by name
  List<AssetBundleInfo> requestedBundles = List<AssetBundleInfo>::Empty();  // not there yet

  void Init() override;

 private:
  void NoteRequest(const String& bundleName, const String& assetName, std::uint64_t lifeSpan);
  void AddLifeSpan(const String& bundleName, std::uint64_t lifeSpan);
  void OnBundleLoaded(const String& bundleName);
  void OnBundleUnloaded(const String& bundleName);
  void OnSceneLeft(const Scene& next);
  bool IsNeededIn(const Scene& next, bool isSameFolder, std::uint64_t lifeSpan) const;
  Asset UseCached(const String& bundleName, const String& assetName, std::uint64_t lifeSpan, Asset::Type type);
  void ReleaseWhere(const Func<bool, const String&, const Asset&>& isMeant);
  void Keep(const String& bundleName, const String& assetName, const Asset& asset);
  static String CacheKeyOf(const String& bundleName, const String& assetName) { return bundleName + "@" + assetName; }

  ContentSource _source{-1};
  Dictionary<String, std::uint64_t> _lifeSpanByFolder;
  Dictionary<String, Asset> _objectCache = Dictionary<String, Asset>::Empty();
  String _currentScenePath;
  int _timesEmptied = 0;  // how often all bundles were unloaded
};

}  // namespace velden
