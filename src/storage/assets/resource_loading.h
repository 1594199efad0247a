// Assets by one path: "UI/Shop/Prefab/ShopCell" is the asset ShopCell of the bundle ui/shop/prefab, and
// "UI/Common/Atlas/star" the sprite "star" of that bundle's atlas.
//
//   Ref<TemplateFile> cell = co_await ResourceLoading::Load<TemplateFile>("UI/Shop/Prefab/ShopCell");
//   ResourceLoading::FetchSprite(_icon, ResourceCommon::GetRiderIconPath(category));
//   Ref<Sprite> icon = co_await ResourceLoading::LoadSprite(path);
//
// `lifeSpan` says in which scenes it is needed (LifeSpan::Flag); 1 is UNTIL_FOLDER_CHANGES. What can't be loaded is
// null.
#pragma once
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "storage/assets/load_handle.h"

namespace velden {

class AssetBundle;
class Image;
enum class ContentSource : std::int32_t;

struct ResourceLoading {
  static String GetBundleName(const String& path);  // keeps the path's case
  static String GetAssetName(const String& path);

  template <class T>
  static Ref<T> LoadNow(const String& path, std::uint64_t lifeSpan = 1) {
    return LoadNow(path, lifeSpan, Asset::TypeOf<T>()).template As<T>();
  }
  template <class T>
  static void LoadLater(const String& path, Action<Ref<T>> completedAction, std::uint64_t lifeSpan = 1) {
    LoadLater(path, lifeSpan, Asset::TypeOf<T>(),
              [completedAction](const Asset& asset) { completedAction(asset.As<T>()); });
  }
  // For tasks.
  template <class T>
  static TaskOf<Ref<T>> Load(String path, std::uint64_t lifeSpan = 1) {
    co_return (co_await LoadUntyped(path, lifeSpan, Asset::TypeOf<T>())).template As<T>();
  }
  // Loads all at once, on `owner`. The result has the order of the paths.
  template <class T>
  static TaskOf<Array<Ref<T>>> LoadAll(Ptr<Component> owner, List<String> pathList, std::uint64_t lifeSpan = 1) {
    auto assets = co_await LoadAllUntyped(owner, pathList, lifeSpan, Asset::TypeOf<T>());
    auto typed = Array<Ref<T>>::OfLength(assets.Length());
    for (int i = 0; i < assets.Length(); ++i) typed[i] = assets[i].template As<T>();
    co_return typed;
  }

  // Sprites. With `warnsIfMissing` the log warns of a missing one.
  static Ref<Sprite> GetLoadedSprite(const String& path);  // null if it isn't cached; starts no load
  static void FetchSprite(Ptr<Image> targetImage, const String& path, std::uint64_t lifeSpan = 1);
  static void FetchSprite(const String& path, Action<Ref<Sprite>> completedAction, std::uint64_t lifeSpan = 1,
                          bool warnsIfMissing = true);
  static TaskOf<Ref<Sprite>> LoadSprite(String path, std::uint64_t lifeSpan = 1, bool warnsIfMissing = true);
  static TaskOf<Array<Ref<Sprite>>> LoadSprites(Ptr<Component> owner, List<String> pathList, std::uint64_t lifeSpan = 1,
                                                bool warnsIfMissing = true);

  // Whole bundles, by name, not case-sensitive.
  static void LoadBundle(const String& bundleName);
  static bool IsBundleLoaded(const String& bundleName);
  static Ref<AssetBundle> GetAssetBundle(const String& bundleName);
  static void UnloadBundle(const String& bundleName);
  // Waits for a load that was begun elsewhere, until it has succeeded or failed.
  static Task WaitForBundle(String bundleName);

  // Where bundles and master tables are read from: downloaded data, or the set shipped for the tutorial's first steps.
  static bool SwitchSource(ContentSource source);  // true: it changed

  static GameObject* Clone(const GameObject& go);  // a sibling with the same place and size

 private:
  static Asset LoadNow(const String& path, std::uint64_t lifeSpan, Asset::Type type);
  static void LoadLater(const String& path, std::uint64_t lifeSpan, Asset::Type type, Action<const Asset&> finished);
  static TaskOf<Asset> LoadUntyped(const String& path, std::uint64_t lifeSpan, Asset::Type type);
  static TaskOf<Array<Asset>> LoadAllUntyped(Ptr<Component> owner, List<String> paths, std::uint64_t lifeSpan,
                                             Asset::Type type);
};

}  // namespace velden
