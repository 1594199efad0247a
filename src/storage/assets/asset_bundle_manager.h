// The bundles in memory: opened with all that they need, shared by whoever asks for them. Features load through the
// ResourceManager, which also knows when bundles may go.
#pragma once
#include <string>
#include <vector>

#include "engine/assets/asset_bundle.h"
#include "engine/objects/world.h"
#include "engine/values/enums.h"

namespace velden {

enum class ContentSource : std::int32_t;
class NumberedSettings;

struct LoadedAssetBundle {
  Ref<AssetBundle> bundle;  // null: its file is broken
  int users = 1;
};

// The load of an asset, after that of its bundle. The manager advances it each frame.
class AssetLoad {
 public:
  AssetLoad(String bundleName, String assetName, Asset::Type type)
      : _bundleName(std::move(bundleName)), _assetName(std::move(assetName)), _type(type) {}
  bool Update();  // false: nothing is left to do for the manager
  bool IsDone() const;
  const String& bundleName() const { return _bundleName; }
  Asset GetAsset() const { return IsDone() && _request ? _request->result : Asset(); }

 private:
  String _bundleName, _assetName, _loadError;
  Asset::Type _type;
  Ref<BackgroundLoad<Asset>> _request;
};

struct AssetBundleState {
  AssetBundleState();
  Ref<AssetBundleManifest> manifest;
  Dictionary<String, LoadedAssetBundle> loadedBundles = Dictionary<String, LoadedAssetBundle>::Empty();
  Dictionary<String, Ref<BackgroundLoad<Ref<AssetBundle>>>> loadingBundles =
      Dictionary<String, Ref<BackgroundLoad<Ref<AssetBundle>>>>::Empty();
  Dictionary<String, String> loadErrors = Dictionary<String, String>::Empty();
  Dictionary<String, Array<String>> dependencies = Dictionary<String, Array<String>>::Empty();  // loaded with it
  std::vector<Ref<AssetLoad>> assetLoads;
  Action<const String&> onBundleLoaded, onBundleUnloaded;
  ContentSource source;
  Ref<NumberedSettings> flags;
  Ptr<GameObject> object;  // carries the component whose Update advances the loads
};

class AssetBundleManager : public Component {
 public:
  VELDEN_ENUM_IN(Flag, DAMAGE_FOUND, COUNT)
  static constexpr auto FlagsFile = "user_resource_load.dat";
  static constinit Global<AssetBundleState> state;
  // For development and tests: assets are read from content/, unpacked. Shared by all worlds.
  static inline bool readsContent = false;

  static void Initialize(ContentSource source);
  // True: it is loaded, or on its way. A variant's suffix, as in "ui/shop/prefab.hd", is cut off.
  static bool LoadAssetBundle(const String& assetBundleName, bool isManifest, bool isAsync);
  static Ref<AssetLoad> LoadAssetAsync(const String& assetBundleName, const String& assetName,
                                       Asset::Type type);  // null: there is no such bundle
  static Asset LoadAsset(const String& assetBundleName, const String& assetName, Asset::Type type);
  // Null until the bundle has come, and whatever it needs has come or failed. `error` is set if the bundle failed.
  static const LoadedAssetBundle* GetLoadedAssetBundle(const String& assetBundleName, String& error);
  static bool Exists(const String& assetBundleName);  // it can be loaded
  static Array<String> GetDependencies(const String& assetBundleName);
  static String WithoutVariant(const String& assetBundleName);

  static bool IsOnItsWay(const String& assetBundleName);  // it, or something that it needs
  static bool IsAwaited(const String& assetBundleName);   // by an asset that is on its way

  // Unless forced, a bundle stays until everybody who loaded it has unloaded it. UnloadOneAssetBundle leaves its
  // dependencies loaded.
  static void UnloadAssetBundle(const String& assetBundleName, bool isForced);
  static void UnloadOneAssetBundle(const String& assetBundleName, bool isForced);
  static void UnloadAllAssetBundles();  // and drops the loads under way
  static void UnloadUnusedAssets();     // assets of the bundles that stay

  // Kept on the device. DAMAGE_FOUND: a file was damaged, and the home screen offers to download it again.
  static bool HasFlag(Flag type);
  static void SetFlag(Flag type, bool flag);

  // The platform's name is also that of the manifest's bundle, and of its folder in the shipped set. Null: unknown.
  static String KnownPlatform(const String& platform);
  static String GetPlatformName();

  void Update() override;

 private:
  static bool LoadWithoutDependencies(const String& name, bool isManifest, bool isAsync);
  static void LoadDependencies(const String& name, bool isAsync);
  static void UnloadWithoutDependencies(const String& name, bool isForced);
};

}  // namespace velden
