#include "storage/assets/asset_bundle_manager.h"

#include <algorithm>
#include <filesystem>

#include "basics/define.h"
#include "basics/utility.h"
#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/platform/platform.h"
#include "storage/assets/asset_bundle_crypter.h"
#include "storage/assets/bundle_files.h"
#include "storage/download/download_doubt.h"
#include "storage/save_data_utility.h"

namespace velden {

constinit Global<AssetBundleState> AssetBundleManager::state;
AssetBundleState::AssetBundleState() : _loadType(Common_Define_LoadType::NONE) {}

namespace {
bool IsShippedSet() { return AssetBundleManager::state->_loadType == Common_Define_LoadType::SHIPPED; }

// An empty file counts as missing in the shipped set, and as damaged among the downloads.
bool HasBundleFile(const String& path) {
  std::error_code error;
  if (path.IsNull() || !std::filesystem::is_regular_file(path.str(), error)) return false;
  return !IsShippedSet() || std::filesystem::file_size(path.str(), error) > 0;
}

void NoteDamage(const String& path) {
  Log::Debug("assetBundle(crash?) = " + path);
  if (!IsShippedSet()) DownloadDoubt::Note();
  AssetBundleManager::SetFlag(AssetBundleManager::SaveDataType::LOAD_WARNING, true);
}

// Only a bundle's first error is kept. Bundles that depend on it load without it.
void NoteError(const String& name, const String& error) {
  if (auto& errors = AssetBundleManager::state->m_LoadErrors; !errors.ContainsKey(name)) errors[name] = error;
}

void Announce(const Action<const String&>& listener, const String& bundle) {
  if (listener) listener(bundle);
}

// Bundle names are in lower case, but an atlas is recognized by "Atlas" in its folder's real name.
String PathInContent(const String& bundle, const String& asset) {
  return Format("{0}/{1}", Content::Spelling(bundle.view()), asset);
}
}  // namespace

void AssetBundleManager::Initialize(Common_Define_LoadType loadType) {
  AssetBundleState& manager = *state;
  if (manager.object) {
    if (loadType == manager._loadType) return;
    manager.object->Destroy();
  }
  UnloadAssetBundleAll();
  manager._loadType = loadType;
  auto* stepper = World::Current().Create<AssetBundleManager>("AssetBundleManager");
  manager.object = &stepper->gameObject();
  manager.object->KeepAcrossScenes();

  // The flags come first: a damaged manifest sets one.
  if (!manager._saveData) manager._saveData = Utility::SaveDataUtility::Load(SAVE_DATA_PATH);
  if (!manager._saveData) {
    manager._saveData = Utility::SaveDataUtility::Make(static_cast<std::int32_t>(SaveDataType::NUM), 0);
    Utility::SaveDataUtility::Save(SAVE_DATA_PATH, manager._saveData);
  }
  if (readsContent) return;

  String manifest = GetPlatformName(), error;
  LoadAssetBundle(manifest, true, false);
  if (const LoadedAssetBundle* loaded = GetLoadedAssetBundle(manifest, error); loaded && loaded->m_AssetBundle) {
    manager.m_AssetBundleManifest = loaded->m_AssetBundle->LoadAsset<AssetBundleManifest>("AssetBundleManifest");
    if (!manager.m_AssetBundleManifest) NoteDamage(manifest);
  }
  if (!manager.m_AssetBundleManifest) Log::Warning("AssetBundleManager.Initialize() : load failed Manifest!");
}

bool AssetBundleManager::LoadAssetBundle(const String& name, bool isManifest, bool isLoadAsync) {
  if (name.IsNullOrEmpty() || (!isManifest && !state->m_AssetBundleManifest && !readsContent)) return false;
  bool isLoading = LoadAssetBundleInternal(name, isManifest, isLoadAsync);
  if (!isManifest) LoadDependencies(name, isLoadAsync);
  return isLoading;
}

bool AssetBundleManager::LoadAssetBundleInternal(const String& name, bool isManifest, bool isLoadAsync) {
  AssetBundleState& manager = *state;
  auto add = [&](Ref<AssetBundle> bundle, int count) {
    manager.m_LoadedAssetBundles[name] = {std::move(bundle), count};
    Announce(manager.OnAssetBundleLoad, name);
    return true;
  };
  if (LoadedAssetBundle* loaded = manager.m_LoadedAssetBundles.Find(name)) {
    ++loaded->m_ReferencedCount;
    Announce(manager.OnAssetBundleLoad, name);
    return true;
  }
  if (readsContent) return !Content::Locate(name.view()).empty() && add(nullptr, 1);

  String path = BundleFiles::GetFilePath(name, manager._loadType);
  if (!HasBundleFile(path)) {
    if (!manager.m_LoadErrors.ContainsKey(name)) Log::Warning(path + " is Load Requested. But Not Found!");
    bool wasDownloaded = isManifest || !manager.m_AssetBundleManifest->GetAssetBundleHash(name).IsNull();
    if (wasDownloaded && !IsShippedSet()) DownloadDoubt::Note();
    NoteError(name, Format("{0} is not a valid asset bundle.", path));
    return false;
  }
  if (!isManifest && AssetBundleCrypter::IsScrambled(name)) {
    auto restore = [&name](std::string& beginning) {
      AssetBundleCrypter::ScrambleBeginning(beginning, name, false);
      AssetBundleCrypter::ChangeAssetBundleHeader(beginning, false);
    };
    if (auto bundle = AssetBundle::FromScrambledFile(path, restore)) return add(bundle, 1);
    bool isReadable = bool(AssetBundleCrypter::Decrypt(name, manager._loadType));
    if (!isReadable) Log::Error("アセットバンドルの複合化に失敗しました。" + name);
    if (!IsShippedSet()) {  // there it may be a plain bundle, and is tried as one
      NoteDamage(path);
      if (isReadable) return add(nullptr, 1);
      NoteError(name, Format("{0} is not a valid asset bundle.", path));
      return false;
    }
  }
  if (isLoadAsync) {
    if (!manager.m_LoadingBundles.ContainsKey(name)) manager.m_LoadingBundles[name] = AssetBundle::FromFileAsync(path);
    return true;
  }
  auto bundle = AssetBundle::FromFile(path);
  if (!bundle) NoteDamage(path);
  return add(bundle, 2);
}

bool AssetBundleManager::Exists(const String& name) {
  if (readsContent) return !Content::Locate(name.view()).empty();
  return HasBundleFile(BundleFiles::GetFilePath(name.ToLower(), state->_loadType));
}

void AssetBundleManager::LoadDependencies(const String& name, bool isLoadAsync) {
  Array<String> needed = GetDependencies(name);
  if (needed.IsNullOrEmpty()) return;
  auto names = Array<String>::OfLength(needed.Length());
  for (int i = 0; i < names.Length(); ++i) names[i] = RemapVariantName(needed[i]);
  if (!state->m_Dependencies.ContainsKey(name)) state->m_Dependencies[name] = names;
  for (const String& each : names) LoadAssetBundleInternal(each, false, isLoadAsync);
}

void AssetBundleManager::Update() {
  AssetBundleState& manager = *state;
  std::vector<String> arrived;
  for (auto& [name, loading] : manager.m_LoadingBundles)
    if (loading->isDone) arrived.push_back(name);
  for (const String& name : arrived) {
    Ref<AssetBundle> bundle = manager.m_LoadingBundles.At(name)->result;
    manager.m_LoadingBundles.Remove(name);
    if (!bundle) {
      NoteError(name, Format("{0} is not a valid asset bundle(crash?).", name));
      NoteDamage(name);
      continue;
    }
    if (LoadedAssetBundle* loaded = manager.m_LoadedAssetBundles.Find(name))
      ++loaded->m_ReferencedCount;
    else
      manager.m_LoadedAssetBundles[name] = {bundle, 2};
    Announce(manager.OnAssetBundleLoad, name);
  }
  std::erase_if(manager.m_AssetLoads, [](auto& operation) { return !operation->Update(); });
}

Asset AssetBundleManager::LoadAsset(const String& bundleName, const String& assetName, Asset::Type type) {
  String name = RemapVariantName(bundleName), error;
  if (!LoadAssetBundle(name, false, false)) return {};
  if (readsContent) return Shipped::Load(PathInContent(name, assetName), type);
  const LoadedAssetBundle* loaded = GetLoadedAssetBundle(name, error);
  return loaded && loaded->m_AssetBundle ? loaded->m_AssetBundle->LoadAsset(assetName, type) : Asset();
}

Ref<AssetLoad> AssetBundleManager::LoadAssetAsync(const String& bundleName, const String& assetName, Asset::Type type) {
  String name = RemapVariantName(bundleName);
  if (!LoadAssetBundle(name, false, true)) return nullptr;
  auto operation = New<AssetLoad>(name, assetName, type);
  if (operation->Update()) state->m_AssetLoads.push_back(operation);
  return operation;
}

bool AssetLoad::Update() {
  if (m_Request) return false;
  if (AssetBundleManager::readsContent) {
    m_Request = New<Loading<Asset>>();
    m_Request->result = Shipped::Load(PathInContent(m_AssetBundleName, m_AssetName), m_Type);
    m_Request->isDone = true;
    return false;
  }
  const LoadedAssetBundle* loaded = AssetBundleManager::GetLoadedAssetBundle(m_AssetBundleName, m_LoadError);
  if (loaded) {
    m_Request = loaded->m_AssetBundle ? loaded->m_AssetBundle->LoadAssetAsync(m_AssetName, m_Type)
                                      : New<Loading<Asset>>(Loading<Asset>{.isDone = true});
    return false;
  }
  if (!m_LoadError.IsNull()) {
    Log::Warning(m_LoadError);
    return false;
  }
  return true;
}
bool AssetLoad::IsDone() const { return m_Request ? m_Request->isDone : !m_LoadError.IsNull(); }

const LoadedAssetBundle* AssetBundleManager::GetLoadedAssetBundle(const String& name, String& error) {
  AssetBundleState& manager = *state;
  if (const String* recorded = manager.m_LoadErrors.Find(name)) {
    error = *recorded;
    return nullptr;
  }
  const LoadedAssetBundle* loaded = manager.m_LoadedAssetBundles.Find(name);
  const Array<String>* needed = manager.m_Dependencies.Find(name);
  if (!loaded || !needed) return loaded;
  bool isComplete = needed->All([&](const String& each) {
    return manager.m_LoadedAssetBundles.ContainsKey(each) || manager.m_LoadErrors.ContainsKey(each);
  });
  return isComplete ? loaded : nullptr;
}

Array<String> AssetBundleManager::GetDependencies(const String& name) {
  const Ref<AssetBundleManifest>& manifest = state->m_AssetBundleManifest;
  return manifest ? manifest->GetAllDependencies(name) : Array<String>::Empty();
}

// The cut also keeps ".." out of a bundle's path: talk scripts name assets freely.
String AssetBundleManager::RemapVariantName(const String& name) { return name.view().substr(0, name.view().find('.')); }

bool AssetBundleManager::IsOnItsWay(const String& name) {
  auto isComing = [](const String& each) { return state->m_LoadingBundles.ContainsKey(each); };
  const Array<String>* needed = state->m_Dependencies.Find(name);
  return isComing(name) || (needed && needed->Any(isComing));
}

bool AssetBundleManager::IsAwaited(const String& name) {
  return std::ranges::any_of(state->m_AssetLoads, [&](auto& operation) {
    const Array<String>* needed = state->m_Dependencies.Find(operation->bundleName());
    return operation->bundleName() == name || (needed && needed->Contains(name));
  });
}

void AssetBundleManager::UnloadAssetBundle(const String& name, bool isForceUnload) {
  UnloadAssetBundleInternal(name, isForceUnload);
  const Array<String>* needed = state->m_Dependencies.Find(name);
  if (!needed) return;
  Array<String> names = *needed;
  state->m_Dependencies.Remove(name);
  for (const String& each : names) UnloadAssetBundleInternal(each, isForceUnload);
}

void AssetBundleManager::UnloadOneAssetBundle(const String& name, bool isForceUnload) {
  UnloadAssetBundleInternal(name, isForceUnload);
  state->m_Dependencies.Remove(name);
}

void AssetBundleManager::UnloadAssetBundleInternal(const String& name, bool isForceUnload) {
  LoadedAssetBundle* loaded = state->m_LoadedAssetBundles.Find(name);
  if (!loaded || (--loaded->m_ReferencedCount >= 1 && !isForceUnload)) return;
  state->m_LoadedAssetBundles.Remove(name);
  Announce(state->OnAssetBundleUnload, name);
}

void AssetBundleManager::UnloadAssetBundleAll() {
  std::vector<String> names;
  for (auto& loaded : state->m_LoadedAssetBundles) names.push_back(loaded.Key);
  for (const String& name : names) UnloadAssetBundle(name, true);
  state->m_LoadedAssetBundles.Clear();
  state->m_LoadingBundles.Clear();
  state->m_AssetLoads.clear();
  state->m_LoadErrors.Clear();
  state->m_Dependencies.Clear();
  state->m_AssetBundleManifest = nullptr;
  state->_loadType = Common_Define_LoadType::NONE;
}

void AssetBundleManager::UnloadUnusedAssets() {
  for (auto& [name, loaded] : state->m_LoadedAssetBundles)
    if (loaded.m_AssetBundle) loaded.m_AssetBundle->ReleaseUnused();
}

bool AssetBundleManager::IsActiveFlag(SaveDataType type) {
  return state->_saveData && state->_saveData->GetFlag(static_cast<std::int32_t>(type));
}

void AssetBundleManager::SetFlag(SaveDataType type, bool flag) {
  if (!state->_saveData) return;
  state->_saveData->SetFlag(static_cast<std::int32_t>(type), flag);
  Utility::SaveDataUtility::Save(SAVE_DATA_PATH, state->_saveData);
}

String AssetBundleManager::GetPlatformForAssetBundles(const String& platform) {
  for (const char* known : {"Android", "iOS", "WebGL", "StandaloneWindows", "OSX"})
    if (platform == String(known)) return platform;
  return nullptr;
}
String AssetBundleManager::GetPlatformName() { return GetPlatformForAssetBundles(Platform::Current().device.platform); }

}  // namespace velden
