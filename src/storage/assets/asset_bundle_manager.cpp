#include "storage/assets/asset_bundle_manager.h"

#include <algorithm>
#include <filesystem>

#include "basics/define.h"
#include "basics/utility.h"
#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/platform/platform.h"
#include "storage/assets/bundle_files.h"
#include "storage/assets/bundle_scrambler.h"
#include "storage/download/damaged_download_mark.h"
#include "storage/numbered_settings.h"

namespace velden {

constinit Global<AssetBundleState> AssetBundleManager::state;
AssetBundleState::AssetBundleState() : source(ContentSource::NONE) {}

namespace {
bool IsShippedSet() { return AssetBundleManager::state->source == ContentSource::SHIPPED; }

// An empty file counts as missing in the shipped set, and as damaged among the downloads.
bool HasBundleFile(const String& path) {
  std::error_code error;
  if (path.IsNull() || !std::filesystem::is_regular_file(path.str(), error)) return false;
  return !IsShippedSet() || std::filesystem::file_size(path.str(), error) > 0;
}

void NoteDamage(const String& path) {
  Log::Debug("assetBundle(crash?) = " + path);
  if (!IsShippedSet()) DamagedDownloadMark::Set();
  AssetBundleManager::SetFlag(AssetBundleManager::Flag::DAMAGE_FOUND, true);
}

// Only a bundle's first error is kept. Bundles that depend on it load without it.
void NoteError(const String& name, const String& error) {
  if (auto& errors = AssetBundleManager::state->loadErrors; !errors.ContainsKey(name)) errors[name] = error;
}

void Announce(const Action<const String&>& listener, const String& bundle) {
  if (listener) listener(bundle);
}

// Bundle names are in lower case, but an atlas is recognized by "Atlas" in its folder's real name.
String PathInContent(const String& bundle, const String& asset) {
  return Format("{0}/{1}", Content::SpellingOnDisk(bundle.view()), asset);
}
}  // namespace

void AssetBundleManager::Initialize(ContentSource source) {
  AssetBundleState& manager = *state;
  if (manager.object) {
    if (source == manager.source) return;
    manager.object->Destroy();
  }
  UnloadAllAssetBundles();
  manager.source = source;
  auto* stepper = World::Current().Create<AssetBundleManager>("AssetBundleManager");
  manager.object = &stepper->gameObject();
  manager.object->KeepAcrossScenes();

  // The flags come first: a damaged manifest sets one.
  if (!manager.flags) manager.flags = NumberedSettings::Load(FlagsFile);
  if (!manager.flags) {
    manager.flags = NumberedSettings::Make(static_cast<std::int32_t>(Flag::COUNT), 0);
    NumberedSettings::Save(FlagsFile, manager.flags);
  }
  if (readsContent) return;

  String manifest = GetPlatformName(), error;
  LoadAssetBundle(manifest, /*isManifest=*/true, /*isAsync=*/false);
  if (const LoadedAssetBundle* loaded = GetLoadedAssetBundle(manifest, error); loaded && loaded->bundle) {
    manager.manifest = loaded->bundle->LoadAsset<AssetBundleManifest>("AssetBundleManifest");
    if (!manager.manifest) NoteDamage(manifest);
  }
  if (!manager.manifest) Log::Warning("AssetBundleManager.Initialize() : load failed Manifest!");
}

bool AssetBundleManager::LoadAssetBundle(const String& name, bool isManifest, bool isAsync) {
  if (name.IsNullOrEmpty() || (!isManifest && !state->manifest && !readsContent)) return false;
  bool isLoading = LoadWithoutDependencies(name, isManifest, isAsync);
  if (!isManifest) LoadDependencies(name, isAsync);
  return isLoading;
}

bool AssetBundleManager::LoadWithoutDependencies(const String& name, bool isManifest, bool isAsync) {
  AssetBundleState& manager = *state;
  auto add = [&](Ref<AssetBundle> bundle, int count) {
    manager.loadedBundles[name] = {std::move(bundle), count};
    Announce(manager.onBundleLoaded, name);
    return true;
  };
  if (LoadedAssetBundle* loaded = manager.loadedBundles.Find(name)) {
    ++loaded->users;
    Announce(manager.onBundleLoaded, name);
    return true;
  }
  if (readsContent) return !Content::Locate(name.view()).empty() && add(nullptr, 1);

  String path = BundleFiles::GetFilePath(name, manager.source);
  if (!HasBundleFile(path)) {
    if (!manager.loadErrors.ContainsKey(name)) Log::Warning(path + " is Load Requested. But Not Found!");
    bool wasDownloaded = isManifest || !manager.manifest->GetAssetBundleHash(name).IsNull();
    if (wasDownloaded && !IsShippedSet()) DamagedDownloadMark::Set();
    NoteError(name, Format("{0} is not a valid asset bundle.", path));
    return false;
  }
  if (!isManifest && BundleScrambler::IsScrambled(name)) {
    auto restore = [&name](std::string& beginning) {
      BundleScrambler::ScrambleBeginning(beginning, name, /*scrambles=*/false);
      BundleScrambler::ChangeAssetBundleHeader(beginning, /*toOldVersion=*/false);
    };
    if (auto bundle = AssetBundle::FromScrambledFile(path, restore)) return add(bundle, 1);
    bool isReadable = bool(BundleScrambler::ReadUnscrambled(name, manager.source));
    if (!isReadable) Log::Error("アセットバンドルの複合化に失敗しました。" + name);
    if (!IsShippedSet()) {  // in the shipped set it may be a plain bundle, and is tried as one
      NoteDamage(path);
      if (isReadable) return add(nullptr, 1);
      NoteError(name, Format("{0} is not a valid asset bundle.", path));
      return false;
    }
  }
  if (isAsync) {
    if (!manager.loadingBundles.ContainsKey(name)) manager.loadingBundles[name] = AssetBundle::FromFileAsync(path);
    return true;
  }
  auto bundle = AssetBundle::FromFile(path);
  if (!bundle) NoteDamage(path);
  return add(bundle, 2);
}

bool AssetBundleManager::Exists(const String& name) {
  if (readsContent) return !Content::Locate(name.view()).empty();
  return HasBundleFile(BundleFiles::GetFilePath(name.ToLower(), state->source));
}

void AssetBundleManager::LoadDependencies(const String& name, bool isAsync) {
  Array<String> needed = GetDependencies(name);
  if (needed.IsNullOrEmpty()) return;
  auto names = Array<String>::OfLength(needed.Length());
  for (int i = 0; i < names.Length(); ++i) names[i] = WithoutVariant(needed[i]);
  if (!state->dependencies.ContainsKey(name)) state->dependencies[name] = names;
  for (const String& each : names) LoadWithoutDependencies(each, /*isManifest=*/false, isAsync);
}

void AssetBundleManager::Update() {
  AssetBundleState& manager = *state;
  std::vector<String> arrived;
  for (auto& [name, loading] : manager.loadingBundles)
    if (loading->isDone) arrived.push_back(name);
  for (const String& name : arrived) {
    Ref<AssetBundle> bundle = manager.loadingBundles.At(name)->result;
    manager.loadingBundles.Remove(name);
    if (!bundle) {
      NoteError(name, Format("{0} is not a valid asset bundle(crash?).", name));
      NoteDamage(name);
      continue;
    }
    if (LoadedAssetBundle* loaded = manager.loadedBundles.Find(name))
      ++loaded->users;
    else
      manager.loadedBundles[name] = {bundle, 2};
    Announce(manager.onBundleLoaded, name);
  }
  std::erase_if(manager.assetLoads, [](auto& operation) { return !operation->Update(); });
}

Asset AssetBundleManager::LoadAsset(const String& bundleName, const String& assetName, Asset::Type type) {
  String name = WithoutVariant(bundleName), error;
  if (!LoadAssetBundle(name, /*isManifest=*/false, /*isAsync=*/false)) return {};
  if (readsContent) return Shipped::Load(PathInContent(name, assetName), type);
  const LoadedAssetBundle* loaded = GetLoadedAssetBundle(name, error);
  return loaded && loaded->bundle ? loaded->bundle->LoadAsset(assetName, type) : Asset();
}

Ref<AssetLoad> AssetBundleManager::LoadAssetAsync(const String& bundleName, const String& assetName, Asset::Type type) {
  String name = WithoutVariant(bundleName);
  if (!LoadAssetBundle(name, /*isManifest=*/false, /*isAsync=*/true)) return nullptr;
  auto operation = New<AssetLoad>(name, assetName, type);
  if (operation->Update()) state->assetLoads.push_back(operation);
  return operation;
}

bool AssetLoad::Update() {
  if (_request) return false;
  if (AssetBundleManager::readsContent) {
    _request = New<BackgroundLoad<Asset>>();
    _request->result = Shipped::Load(PathInContent(_bundleName, _assetName), _type);
    _request->isDone = true;
    return false;
  }
  const LoadedAssetBundle* loaded = AssetBundleManager::GetLoadedAssetBundle(_bundleName, _loadError);
  if (loaded) {
    _request = loaded->bundle ? loaded->bundle->LoadAssetAsync(_assetName, _type)
                              : New<BackgroundLoad<Asset>>(BackgroundLoad<Asset>{.isDone = true});
    return false;
  }
  if (!_loadError.IsNull()) {
    Log::Warning(_loadError);
    return false;
  }
  return true;
}
bool AssetLoad::IsDone() const { return _request ? _request->isDone : !_loadError.IsNull(); }

const LoadedAssetBundle* AssetBundleManager::GetLoadedAssetBundle(const String& name, String& error) {
  AssetBundleState& manager = *state;
  if (const String* recorded = manager.loadErrors.Find(name)) {
    error = *recorded;
    return nullptr;
  }
  const LoadedAssetBundle* loaded = manager.loadedBundles.Find(name);
  const Array<String>* needed = manager.dependencies.Find(name);
  if (!loaded || !needed) return loaded;
  bool isComplete = needed->All([&](const String& each) {
    return manager.loadedBundles.ContainsKey(each) || manager.loadErrors.ContainsKey(each);
  });
  return isComplete ? loaded : nullptr;
}

Array<String> AssetBundleManager::GetDependencies(const String& name) {
  const Ref<AssetBundleManifest>& manifest = state->manifest;
  return manifest ? manifest->GetAllDependencies(name) : Array<String>::Empty();
}

// The cut also keeps ".." out of a bundle's path: talk scripts name assets freely.
String AssetBundleManager::WithoutVariant(const String& name) { return name.view().substr(0, name.view().find('.')); }

bool AssetBundleManager::IsOnItsWay(const String& name) {
  auto isComing = [](const String& each) { return state->loadingBundles.ContainsKey(each); };
  const Array<String>* needed = state->dependencies.Find(name);
  return isComing(name) || (needed && needed->Any(isComing));
}

bool AssetBundleManager::IsAwaited(const String& name) {
  return std::ranges::any_of(state->assetLoads, [&](auto& operation) {
    const Array<String>* needed = state->dependencies.Find(operation->bundleName());
    return operation->bundleName() == name || (needed && needed->Contains(name));
  });
}

void AssetBundleManager::UnloadAssetBundle(const String& name, bool isForced) {
  UnloadWithoutDependencies(name, isForced);
  const Array<String>* needed = state->dependencies.Find(name);
  if (!needed) return;
  Array<String> names = *needed;
  state->dependencies.Remove(name);
  for (const String& each : names) UnloadWithoutDependencies(each, isForced);
}

void AssetBundleManager::UnloadOneAssetBundle(const String& name, bool isForced) {
  UnloadWithoutDependencies(name, isForced);
  state->dependencies.Remove(name);
}

void AssetBundleManager::UnloadWithoutDependencies(const String& name, bool isForced) {
  LoadedAssetBundle* loaded = state->loadedBundles.Find(name);
  if (!loaded || (--loaded->users >= 1 && !isForced)) return;
  state->loadedBundles.Remove(name);
  Announce(state->onBundleUnloaded, name);
}

void AssetBundleManager::UnloadAllAssetBundles() {
  std::vector<String> names;
  for (auto& loaded : state->loadedBundles) names.push_back(loaded.Key);
  for (const String& name : names) UnloadAssetBundle(name, /*isForced=*/true);
  state->loadedBundles.Clear();
  state->loadingBundles.Clear();
  state->assetLoads.clear();
  state->loadErrors.Clear();
  state->dependencies.Clear();
  state->manifest = nullptr;
  state->source = ContentSource::NONE;
}

void AssetBundleManager::UnloadUnusedAssets() {
  for (auto& [name, loaded] : state->loadedBundles)
    if (loaded.bundle) loaded.bundle->ReleaseUnused();
}

bool AssetBundleManager::HasFlag(Flag type) {
  return state->flags && state->flags->GetFlag(static_cast<std::int32_t>(type));
}

void AssetBundleManager::SetFlag(Flag type, bool flag) {
  if (!state->flags) return;
  state->flags->SetFlag(static_cast<std::int32_t>(type), flag);
  NumberedSettings::Save(FlagsFile, state->flags);
}

String AssetBundleManager::KnownPlatform(const String& platform) {
  for (const char* known : {"Android", "iOS", "WebGL", "StandaloneWindows", "OSX"})
    if (platform == String(known)) return platform;
  return nullptr;
}
String AssetBundleManager::GetPlatformName() { return KnownPlatform(Platform::Current().device.platform); }

}  // namespace velden
