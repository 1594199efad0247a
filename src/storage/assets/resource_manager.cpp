#include "storage/assets/resource_manager.h"

#include <algorithm>
#include <set>

#include "basics/define.h"
#include "engine/assets/shipped.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/bundle_files.h"
#include "storage/assets/life_span.h"

namespace velden {

namespace {
using BundleInfos = List<ResourceManager::AssetBundleInfo>;
ResourceManager::AssetBundleInfo* FindInfo(const BundleInfos& infos, const String& bundle) {
  return infos.Find([&](auto& info) { return info.BundleName == bundle; });
}

// "scenes/Home/" of "scenes/Home/Home.json".
std::string_view FolderOf(const String& scenePath) {
  return scenePath.view().substr(0, scenePath.view().rfind('/') + 1);
}
std::string_view FolderNameOf(const String& scenePath) {
  std::string_view folder = FolderOf(scenePath);
  if (!folder.empty()) folder.remove_suffix(1);
  return folder.substr(folder.rfind('/') + 1);
}

// The bundles' names, and those of their dependencies.
template <class Infos>
std::set<String> NamesInUse(const Infos& infos) {
  std::set<String> names;
  for (const ResourceManager::AssetBundleInfo& info : infos) {
    names.insert(info.BundleName);
    for (const String& needed : AssetBundleManager::GetDependencies(info.BundleName)) names.insert(needed);
  }
  return names;
}
}  // namespace

void ResourceManager::Init() { gameObject().KeepAcrossScenes(); }

bool ResourceManager::Initialize(const Dictionary<String, std::uint64_t>& lifeSpanList, ContentSource source) {
  if (IsReady && source == _source) return false;
  UnloadAllAssetBundles();
  _source = source;
  AssetBundleManager::Initialize(source);
  Log::Debug("アセットバンドルのロード = file://" + BundleFiles::DownloadFolder());
  if (IsReady) return true;
  World& world = gameObject().world();
  AssetBundleManager::state->onBundleLoaded = Guard(this, [this](const String& name) { OnBundleLoaded(name); });
  AssetBundleManager::state->onBundleUnloaded = Guard(this, [this](const String& name) { OnBundleUnloaded(name); });
  world.onSceneLeft.Add(Guard(this, [this](const Scene&, const Scene& next) { OnSceneLeft(next); }));
  _currentScenePath = world.activeScene().path;
  _lifeSpanByFolder = lifeSpanList;
  return IsReady = true;
}

// Null: it isn't in the cache.
Asset ResourceManager::UseCached(const String& bundleName, const String& assetName, std::uint64_t lifeSpan,
                                 Asset::Type type) {
  const Asset* cached = _objectCache.Find(CacheKeyOf(bundleName, assetName));
  if (!cached || !cached->Is(type)) return {};
  AddLifeSpan(bundleName, lifeSpan);
  return *cached;
}

Asset ResourceManager::LoadAsset(const String& bundleName, const String& assetName, std::uint64_t lifeSpan,
                                 Asset::Type type) {
  if (Asset cached = UseCached(bundleName, assetName, lifeSpan, type)) return cached;
  NoteRequest(bundleName, assetName, lifeSpan);
  Asset asset = AssetBundleManager::LoadAsset(bundleName, assetName, type);
  Keep(bundleName, assetName, asset);
  return asset;
}

// At once from the cache, else never in the same frame: the caller sets its callback first.
TaskOf<Asset> ResourceManager::Load(String bundleName, String assetName, std::uint64_t lifeSpan, Asset::Type type) {
  if (Asset cached = UseCached(bundleName, assetName, lifeSpan, type)) co_return cached;
  for (;;) {
    int emptied = _timesEmptied;
    NoteRequest(bundleName, assetName, lifeSpan);
    auto operation = AssetBundleManager::LoadAssetAsync(bundleName, assetName, type);
    do co_await NextFrame();
    while (operation && !operation->IsDone() && emptied == _timesEmptied);
    if (emptied != _timesEmptied) continue;  // meanwhile all bundles were unloaded, and others loaded
    Asset asset = operation ? operation->GetAsset() : Asset();
    Keep(bundleName, assetName, asset);
    co_return asset;
  }
}

static Task HandOver(TaskOf<Asset> load, Action<const Asset&> finished) { finished(co_await load); }

void ResourceManager::LoadAssetAsync(const String& bundleName, const String& assetName, std::uint64_t lifeSpan,
                                     Asset::Type type, Action<const Asset&> finished) {
  StartTask(HandOver(Load(bundleName, assetName, lifeSpan, type), std::move(finished)));
}

void ResourceManager::Keep(const String& bundleName, const String& assetName, const Asset& asset) {
  if (asset && IsBundleLoaded(bundleName)) _objectCache[CacheKeyOf(bundleName, assetName)] = asset;
}

// A bundle's life span is the union of the requests for it and for the bundles that depend on it.
void ResourceManager::NoteRequest(const String& bundleName, const String& assetName, std::uint64_t lifeSpan) {
  AddLifeSpan(bundleName, lifeSpan);
  auto request = [&](const String& name, const String& asset) {
    if (AssetBundleInfo* known = FindInfo(requestedBundles, name))
      known->LifeSpanFlags |= lifeSpan;
    else
      requestedBundles.Add({name, asset, gameObject().world().activeScene().name, lifeSpan});
  };
  request(bundleName, assetName);
  for (const String& needed : AssetBundleManager::GetDependencies(bundleName)) request(needed, "");
}

void ResourceManager::AddLifeSpan(const String& bundleName, std::uint64_t lifeSpan) {
  if (AssetBundleInfo* loaded = FindInfo(loadedBundles, bundleName)) loaded->LifeSpanFlags |= lifeSpan;
  for (const String& needed : AssetBundleManager::GetDependencies(bundleName))
    if (AssetBundleInfo* loaded = FindInfo(loadedBundles, needed)) loaded->LifeSpanFlags |= lifeSpan;
}

void ResourceManager::OnBundleLoaded(const String& bundleName) {
  AssetBundleInfo* request = FindInfo(requestedBundles, bundleName);
  if (!request) return;
  if (!FindInfo(loadedBundles, bundleName)) {
    loadedBundles.Add(*request);
    loadedBundles.Sort([](auto& a, auto& b) { return a.BundleName < b.BundleName; });
  }
  requestedBundles.RemoveAll([&](auto& info) { return info.BundleName == bundleName; });
}

void ResourceManager::OnBundleUnloaded(const String& bundleName) {
  auto isIt = [&](auto& info) { return info.BundleName == bundleName; };
  if (!requestedBundles.RemoveAll(isIt)) loadedBundles.RemoveAll(isIt);
  String ofBundle = CacheKeyOf(bundleName, "");
  ReleaseWhere([&](const String& key, const Asset&) { return key.StartsWith(ofBundle.view()); });
}

void ResourceManager::LoadAssetBundle(const String& bundleName, std::uint64_t lifeSpan) {
  if (FindInfo(loadedBundles, bundleName)) return;
  NoteRequest(bundleName, "", lifeSpan);
  AssetBundleManager::LoadAssetBundle(AssetBundleManager::WithoutVariant(bundleName), /*isManifest=*/false,
                                      /*isAsync=*/true);
}

bool ResourceManager::IsBundleLoaded(const String& bundleName) const {
  String error;
  return AssetBundleManager::GetLoadedAssetBundle(AssetBundleManager::WithoutVariant(bundleName), error);
}

Ref<AssetBundle> ResourceManager::GetAssetBundle(const String& bundleName) const {
  String error;
  auto* loaded = AssetBundleManager::GetLoadedAssetBundle(AssetBundleManager::WithoutVariant(bundleName), error);
  return loaded ? loaded->bundle : nullptr;
}

void ResourceManager::SetLifeSpan(const String& bundleName, std::uint64_t lifeSpan) {
  if (AssetBundleInfo* loaded = FindInfo(loadedBundles, bundleName)) loaded->LifeSpanFlags = lifeSpan;
  for (const String& needed : AssetBundleManager::GetDependencies(bundleName))
    if (AssetBundleInfo* loaded = FindInfo(loadedBundles, needed)) loaded->LifeSpanFlags = lifeSpan;
}

void ResourceManager::UnloadAssetBundle(const String& bundleName) {
  std::vector<String> candidates{bundleName};
  for (const String& needed : AssetBundleManager::GetDependencies(bundleName)) candidates.push_back(needed);
  std::vector<AssetBundleInfo> others;
  for (const AssetBundleInfo& info : loadedBundles)
    if (std::ranges::find(candidates, info.BundleName) == candidates.end()) others.push_back(info);
  std::set<String> used = NamesInUse(others);
  for (const String& name : candidates)
    if (!used.contains(name) && !AssetBundleManager::IsAwaited(name))
      AssetBundleManager::UnloadOneAssetBundle(name, /*isForced=*/true);
}

void ResourceManager::UnloadAllAssetBundles() {
  AssetBundleManager::UnloadAllAssetBundles();
  ++_timesEmptied;
  _source = ContentSource::NONE;
  loadedBundles.Clear();
  _objectCache.Clear();
}

void ResourceManager::UnloadAndReleaseAll() {
  ReleaseWholeAssetCache();
  UnloadAllAssetBundles();
}

// Called before the new scene's objects ask for their assets.
void ResourceManager::OnSceneLeft(const Scene& next) {
  if (next.path == _currentScenePath) return;
  bool isSameFolder = FolderOf(next.path) == FolderOf(_currentScenePath);
  _currentScenePath = next.path;
  std::vector<AssetBundleInfo> kept, leaving;
  for (const AssetBundleInfo& info : loadedBundles)
    if (!info.LoadedSceneName.IsNullOrEmpty() && !info.BundleName.IsNullOrEmpty())
      (IsNeededIn(next, isSameFolder, info.LifeSpanFlags) ? kept : leaving).push_back(info);
  _objectCache.Clear();
  std::set<String> used = NamesInUse(kept);
  for (const AssetBundleInfo& info : leaving)
    if (!used.contains(info.BundleName) && !AssetBundleManager::IsAwaited(info.BundleName))
      AssetBundleManager::UnloadOneAssetBundle(info.BundleName, /*isForced=*/true);
  AssetBundleManager::UnloadUnusedAssets();
  Shipped::ReleasePicturesOfFormerScenes();
}

bool ResourceManager::IsNeededIn(const Scene& next, bool isSameFolder, std::uint64_t lifeSpan) const {
  using F = LifeSpan;
  if (lifeSpan & F::FOREVER) return true;
  if (isSameFolder) return !(lifeSpan & F::UNTIL_SCENE_CHANGES);
  if (lifeSpan == F::UNTIL_FOLDER_CHANGES || lifeSpan == F::UNTIL_SCENE_CHANGES) return false;
  const std::uint64_t* group = _lifeSpanByFolder.Find(FolderNameOf(next.path));
  return !group || lifeSpan & *group;
}

void ResourceManager::ReleaseAssetCache(const String& groupName, const String& assetName) {
  _objectCache.Remove(CacheKeyOf(groupName, assetName));
}
void ResourceManager::ReleaseAssetCache(const String& groupName) {
  ReleaseWhere([&](const String& key, const Asset&) {
    std::string_view bundle = key.view().substr(0, key.view().find('@'));
    return bundle == groupName.view() || bundle.starts_with((groupName + "/").view());
  });
  AssetBundleManager::UnloadUnusedAssets();
}
void ResourceManager::ReleaseAssetCache(Asset::Type type) {
  ReleaseWhere([&](const String&, const Asset& asset) { return asset.Is(type); });
}
void ResourceManager::ReleaseWhere(const Func<bool, const String&, const Asset&>& isMeant) {
  std::vector<String> keys;
  for (auto& [key, asset] : _objectCache)
    if (isMeant(key, asset)) keys.push_back(key);
  for (const String& key : keys) _objectCache.Remove(key);
}
void ResourceManager::ReleaseWholeAssetCache() { _objectCache.Clear(); }

void ResourceManager::LogBundles() const {
  int number = 0;
  for (const AssetBundleInfo& info : loadedBundles)
    Log::Debug(
        Format("[ResourceManager] Load Bundle Name : {0} : {1} {2:X}", ++number, info.BundleName, info.LifeSpanFlags));
}
void ResourceManager::LogCache() const {
  int number = 0;
  for (auto& cached : _objectCache)
    Log::Debug(Format("[ResourceManager] Cache Asset Name : {0} : {1}", ++number, cached.Key));
}

}  // namespace velden
