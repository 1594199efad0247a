#include "storage/assets/resource_loading.h"

#include "basics/define.h"
#include "engine/assets/asset_bundle.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "master/loading.h"
#include "net/web_request_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_manager.h"

namespace velden {

namespace {
struct AssetPath {
  explicit AssetPath(const String& path)
      : bundle(ResourceLoading::GetBundleName(path).ToLower()), asset(ResourceLoading::GetAssetName(path)) {
    std::string_view folder = path.view().substr(0, path.view().rfind('/') + 1);
    if (!folder.empty()) folder.remove_suffix(1);
    isInAtlas = folder.substr(folder.rfind('/') + 1).find("Atlas") != folder.npos;
  }
  String bundle, asset;
  bool isInAtlas;

  // What holds the sprite: its atlas, or itself.
  String Holder() const { return isInAtlas ? "SpriteAtlas" : asset; }
  Asset::Type HolderType() const { return isInAtlas ? Asset::TypeOf<SpriteAtlas>() : Asset::TypeOf<Sprite>(); }
};

Ref<Sprite> Placeholder(bool isWanted) { return isWanted ? ResourceManager::Instance()->PlaceholderSprite() : nullptr; }

// An atlas without the sprite gives null; the placeholder is for an asset that is missing altogether.
Ref<Sprite> SpriteOf(const AssetPath& path, const Asset& asset, bool warnsIfMissing) {
  Ref<Sprite> sprite;
  if (asset) sprite = path.isInAtlas ? asset.As<SpriteAtlas>()->GetSprite(path.asset) : asset.As<Sprite>();
  if (!sprite && warnsIfMissing && !path.asset.IsNullOrEmpty())
    Log::Warning(Format("there is no sprite \"{0}/{1}\"", path.bundle, path.asset));
  return asset ? sprite : Placeholder(warnsIfMissing);
}

void StartSpriteLoad(const AssetPath& path, std::uint64_t lifeSpan, Action<const Asset&> finished) {
  ResourceManager::Instance()->LoadAssetAsync(path.bundle, path.Holder(), lifeSpan, path.HolderType(),
                                              std::move(finished));
}

template <class T>
Task PutAt(Array<T> results, int index, TaskOf<T> load) {
  results[index] = co_await load;
}
}  // namespace

String ResourceLoading::GetBundleName(const String& path) {
  std::size_t slash = path.view().rfind('/');
  return slash == std::string_view::npos ? "" : String(path.view().substr(0, slash));
}
String ResourceLoading::GetAssetName(const String& path) { return path.view().substr(path.view().rfind('/') + 1); }

Asset ResourceLoading::LoadNow(const String& path, std::uint64_t lifeSpan, Asset::Type type) {
  AssetPath wanted(path);
  return ResourceManager::Instance()->LoadAsset(wanted.bundle, wanted.asset, lifeSpan, type);
}
void ResourceLoading::LoadLater(const String& path, std::uint64_t lifeSpan, Asset::Type type,
                                Action<const Asset&> finished) {
  AssetPath wanted(path);
  ResourceManager::Instance()->LoadAssetAsync(wanted.bundle, wanted.asset, lifeSpan, type, std::move(finished));
}
TaskOf<Asset> ResourceLoading::LoadUntyped(const String& path, std::uint64_t lifeSpan, Asset::Type type) {
  AssetPath wanted(path);
  return ResourceManager::Instance()->Load(wanted.bundle, wanted.asset, lifeSpan, type);
}
TaskOf<Array<Asset>> ResourceLoading::LoadAllUntyped(Ptr<Component> owner, List<String> paths, std::uint64_t lifeSpan,
                                                     Asset::Type type) {
  auto assets = Array<Asset>::OfLength(paths.Count());
  Tasks loads;
  for (int i = 0; i < paths.Count(); ++i) loads.Add(PutAt(assets, i, LoadUntyped(paths[i], lifeSpan, type)));
  co_await owner->Together(std::move(loads));
  co_return assets;
}

Ref<Sprite> ResourceLoading::GetLoadedSprite(const String& path) {
  AssetPath wanted(path);
  auto resources = ResourceManager::Instance();
  if (!wanted.isInAtlas) return resources->GetCachedObject<Sprite>(wanted.bundle, wanted.asset);
  auto atlas = resources->GetCachedObject<SpriteAtlas>(wanted.bundle, "SpriteAtlas");
  return atlas ? atlas->GetSprite(wanted.asset) : nullptr;
}

void ResourceLoading::FetchSprite(Ptr<Image> targetImage, const String& path, std::uint64_t lifeSpan) {
  AssetPath wanted(path);
  StartSpriteLoad(wanted, lifeSpan, [targetImage, wanted](const Asset& asset) {
    if (targetImage) targetImage->sprite = SpriteOf(wanted, asset, true);
  });
}

void ResourceLoading::FetchSprite(const String& path, Action<Ref<Sprite>> completedAction, std::uint64_t lifeSpan,
                                  bool warnsIfMissing) {
  if (path.IsNull()) {
    Log::Debug("pathがヌルです");
    return completedAction(Placeholder(warnsIfMissing));
  }
  AssetPath wanted(path);
  if (wanted.bundle.IsNullOrEmpty()) {
    Log::Debug("BandleNameがありません。path = " + path);
    return completedAction(nullptr);
  }
  StartSpriteLoad(wanted, lifeSpan, [wanted, completedAction, warnsIfMissing](const Asset& asset) {
    completedAction(SpriteOf(wanted, asset, warnsIfMissing));
  });
}

TaskOf<Ref<Sprite>> ResourceLoading::LoadSprite(String path, std::uint64_t lifeSpan, bool warnsIfMissing) {
  AssetPath wanted(path);
  Asset asset =
      co_await ResourceManager::Instance()->Load(wanted.bundle, wanted.Holder(), lifeSpan, wanted.HolderType());
  if (!asset && wanted.isInAtlas) Log::Warning("GetSpriteCoroutine is failed : " + path);
  Ref<Sprite> sprite = SpriteOf(wanted, asset, warnsIfMissing);
  co_return asset || wanted.isInAtlas ? sprite : nullptr;  // here only sprites of an atlas have a placeholder
}

TaskOf<Array<Ref<Sprite>>> ResourceLoading::LoadSprites(Ptr<Component> owner, List<String> pathList,
                                                        std::uint64_t lifeSpan, bool warnsIfMissing) {
  auto sprites = Array<Ref<Sprite>>::OfLength(pathList.Count());
  Tasks loads;
  for (int i = 0; i < pathList.Count(); ++i) loads.Add(PutAt(sprites, i, LoadSprite(pathList[i], lifeSpan)));
  co_await owner->Together(std::move(loads));
  for (auto& sprite : sprites)
    if (!sprite) sprite = Placeholder(warnsIfMissing);
  co_return sprites;
}

void ResourceLoading::LoadBundle(const String& bundleName) {
  ResourceManager::Instance()->LoadAssetBundle(bundleName.ToLower(), LifeSpan::UNTIL_FOLDER_CHANGES);
}
bool ResourceLoading::IsBundleLoaded(const String& bundleName) {
  return ResourceManager::Instance()->IsBundleLoaded(bundleName.ToLower());
}
Ref<AssetBundle> ResourceLoading::GetAssetBundle(const String& bundleName) {
  return ResourceManager::Instance()->GetAssetBundle(bundleName.ToLower());
}
void ResourceLoading::UnloadBundle(const String& bundleName) {
  if (bundleName.IsNull() || !ResourceManager::Exists()) return;
  ResourceManager::Instance()->UnloadAssetBundle(bundleName.ToLower());
}
Task ResourceLoading::WaitForBundle(String bundleName) {
  while (AssetBundleManager::IsOnItsWay(bundleName.ToLower())) co_await NextFrame();
}

bool ResourceLoading::SwitchSource(ContentSource source) {
  *MasterLoading::source = source;
  return ResourceManager::Instance()->Initialize(LifeSpan::FlagsByFolder(), source);
}

GameObject* ResourceLoading::Clone(const GameObject& go) { return Templates::Copy(go, go.parent()); }

}  // namespace velden
