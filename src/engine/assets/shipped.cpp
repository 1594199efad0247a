#include "engine/assets/shipped.h"

#include <algorithm>
#include <charconv>
#include <fstream>

#include "engine/assets/content.h"
#include "engine/assets/shipped_preload.h"
#include "engine/assets/unpainted_atlas.h"
#include "engine/draw/picture_size.h"
#include "engine/draw/texture.h"
#include "engine/objects/world.h"
#include "engine/platform/worker.h"

namespace velden {

namespace {
using LoadedAssets = std::unordered_map<std::string, Asset>;
struct ShippedAssets {
  LoadedAssets loaded;
  LoadedAssets unpainted;  // pictures that workers are still decoding
  std::unordered_map<std::string, int> scenesUnused;
  Ref<Sprite> missing;
  bool sharesPictures = false;
};
constinit Global<ShippedAssets> shippedAssets;

bool IsPicture(Asset::Type type) {
  return type.mark == Asset::TypeOf<Sprite>().mark || type.mark == Asset::TypeOf<SpriteAtlas>().mark;
}

LoadedAssets& CacheFor(Asset::Type type) {
  static LoadedAssets picturesOfAllWorlds;
  return IsPicture(type) && shippedAssets->sharesPictures ? picturesOfAllWorlds : shippedAssets->loaded;
}

struct AssetFileName {
  std::string name, kind;
  bool isPicture;
  std::string border;

  explicit AssetFileName(const std::string& file) {
    std::size_t dot = std::min(file.find('.'), file.size()), last = std::min(file.rfind('.'), file.size());
    std::string ending = String(file.substr(std::min(last + 1, file.size()))).ToLower().str();
    std::string middle = file.substr(dot, last - dot).erase(0, 1);
    name = file.substr(0, dot);
    isPicture = ending == "png" || ending == "jpg" || ending == "jpeg";
    if (isPicture) border = middle;
    kind = isPicture ? "sprite" : ending != "json" ? ending : middle.empty() ? "template" : middle;
  }
};

// "24" is the border at all edges; "8-4-8-12" has one for each, and missing ones are 0.
Border ReadBorder(std::string_view text) {
  float values[4] = {};
  int count = 0;
  for (const char *at = text.data(), *end = at + text.size(); at < end && count < 4; ++at) {
    auto [next, error] = std::from_chars(at, end, values[count++]);
    if (error != std::errc() || (next < end && *next != '-')) throw std::runtime_error("where is it to be sliced?");
    at = next;
  }
  if (count == 1) return {values[0], values[0], values[0], values[0]};
  return {values[0], values[1], values[2], values[3]};
}

bool IsSameIgnoringCase(std::string_view a, std::string_view b) { return String(a).ToLower() == String(b).ToLower(); }

struct PictureFile {
  std::string name, origin;
  std::filesystem::path file;
  Border border{};

  // Has the picture's size, but no pixels.
  AtlasPicture WithoutPixels() const {
    AtlasPicture unpainted{name, {}, border};
    std::string beginning(64, '\0');  // enough for a PNG's size
    std::ifstream(file, std::ios::binary).read(beginning.data(), std::ssize(beginning));
    auto size = SizeOfPicture(beginning);
    if (!size) size = SizeOfPicture(Content::ReadLocated(file).value_or(""));
    Picture placeholder = Picture::Placeholder();
    std::tie(unpainted.picture.width, unpainted.picture.height) =
        size.value_or(std::pair(placeholder.width, placeholder.height));
    return unpainted;
  }
  AtlasPicture Decode(std::vector<std::string>& problems) const {
    std::string reason;
    if (auto picture = Picture::Decode(Content::ReadLocated(file).value_or(""), &reason))
      return {name, std::move(*picture), border};
    problems.push_back(origin + ": " + reason);
    AtlasPicture broken = WithoutPixels();  // is filled with the checkerboard
    broken.picture = Picture(broken.picture.width, broken.picture.height);
    Picture tile = Picture::Placeholder();
    for (int y = 0; y < broken.picture.height; ++y)
      for (int x = 0; x < broken.picture.width; ++x)
        std::copy_n(tile.At(x % tile.width, y % tile.height), 4, broken.picture.At(x, y));
    return broken;
  }
};

// For a sprite or an atlas, only the picture files are known so far, and `source` has no bytes.
struct FoundAsset {
  AssetSource source;
  std::vector<PictureFile> pictures{};
};

std::vector<FoundAsset> FindAssets(std::string_view folder, std::string_view name, std::vector<std::string>& problems) {
  bool isAtlas = folder.substr(folder.rfind('/') + 1).find("Atlas") != folder.npos;
  std::vector<FoundAsset> found;
  std::vector<PictureFile> sprites;
  for (const std::filesystem::path& entry : Content::EntriesIn(folder)) {
    std::string file = entry.filename();
    AssetFileName asset(file);
    bool isSprite = isAtlas && asset.isPicture;
    if (asset.name.empty() || (!name.empty() && !IsSameIgnoringCase(name, isSprite ? "SpriteAtlas" : asset.name)))
      continue;
    std::string origin = std::string(folder) + "/" + file;
    if (!asset.isPicture) {
      if (auto bytes = Content::ReadLocated(entry))  // nothing: it is a folder
        found.push_back({{asset.name, asset.kind, origin, std::move(*bytes)}});
      continue;
    }
    PictureFile sprite{asset.name, origin, entry};
    try {
      sprite.border = ReadBorder(asset.border);
    } catch (const std::exception& error) {
      problems.push_back(origin + ": " + error.what());
    }
    if (!isSprite) found.push_back({{asset.name, asset.kind, origin, ""}});
    (isSprite ? sprites : found.back().pictures).push_back(std::move(sprite));
  }
  if (!sprites.empty()) found.push_back({{"SpriteAtlas", "atlas", std::string(folder), ""}, std::move(sprites)});
  return found;
}

std::vector<AtlasPicture> DecodeAll(const std::vector<PictureFile>& files, std::vector<std::string>& problems) {
  std::vector<AtlasPicture> pictures;
  for (const PictureFile& file : files) pictures.push_back(file.Decode(problems));
  return pictures;
}

std::vector<AtlasPicture> WithoutPixelsAll(const std::vector<PictureFile>& files) {
  std::vector<AtlasPicture> unpaintedPictures;
  for (const PictureFile& file : files) unpaintedPictures.push_back(file.WithoutPixels());
  return unpaintedPictures;
}

std::vector<Sprite> DecodeToAtlas(const std::vector<PictureFile>& files, std::vector<std::string>& problems) {
  return MakeAtlas(WithoutPixelsAll(files), [&](const std::string& name) {
    return std::ranges::find(files, name, &PictureFile::name)->Decode(problems).picture;
  });
}

Asset AssetOf(const AssetSource& source, std::vector<Sprite> sprites, Asset::Type type) {
  Asset asset = source.kind == "atlas" ? Asset(New<SpriteAtlas>(source.name, std::move(sprites)))
                                       : Asset(New<Sprite>(std::move(sprites.front())));
  return asset.Is(type) ? asset : Asset();
}

Asset MakeAsset(FoundAsset& found, Asset::Type type, std::vector<std::string>& problems) {
  if (found.pictures.empty()) return type.read(std::move(found.source));
  return AssetOf(found.source, DecodeToAtlas(found.pictures, problems), type);
}

std::vector<FoundAsset> FindAssets(std::string_view path, std::vector<std::string>& problems) {
  std::size_t slash = path.rfind('/');
  return FindAssets(slash == path.npos ? "" : path.substr(0, slash), path.substr(slash + 1), problems);
}

// Can be called on any thread.
Asset ReadShipped(std::string_view path, Asset::Type type, std::vector<std::string>& problems) {
  Asset made;
  for (FoundAsset& found : FindAssets(path, problems)) {
    try {
      if (Asset asset = MakeAsset(found, type, problems)) made = asset;
    } catch (const std::exception& error) {
      problems.push_back(found.source.origin + ": " + error.what());
    }
  }
  return made;
}

void Report(const std::vector<std::string>& problems) {
  for (auto& problem : problems) Log::Error(problem);
}

// Gives the picture or atlas at once, in its full size but without pixels, so that no frame has to wait. It becomes
// visible when a worker has decoded the pixels.
Asset LoadUnpainted(const std::string& path, const std::string& key, Asset::Type type,
                    std::vector<std::string>& problems) {
  struct Painted {
    std::vector<Sprite> sprites;
    std::vector<std::string> problems;
  };
  Asset made;
  for (FoundAsset& found : FindAssets(path, problems)) {
    if (found.pictures.empty()) continue;
    std::vector<Sprite> sprites = MakeUnpaintedAtlas(WithoutPixelsAll(found.pictures));
    Asset asset = AssetOf(found.source, sprites, type);
    if (!asset) continue;
    made = shippedAssets->unpainted[key] = asset;
    Worker::Run(
        [files = std::move(found.pictures)] {
          Painted painted;
          try {
            painted.sprites = DecodeToAtlas(files, painted.problems);
          } catch (const std::exception& error) {  // reported, so that the load still ends
            painted.problems.push_back(files.front().origin + ": " + error.what());
          }
          return painted;
        },
        [sprites = std::move(sprites), key, type, asset](const Painted& painted) {
          FillUnpaintedAtlas(sprites, painted.sprites);
          Report(painted.problems);
          shippedAssets->unpainted.erase(key);
          CacheFor(type)[key] = asset;
        });
  }
  return made;
}
}  // namespace

std::vector<AssetSource> Shipped::ReadSources(std::string_view folder, std::string_view name,
                                              std::vector<std::string>& problems) {
  std::vector<AssetSource> sources;
  for (auto& [source, pictures] : FindAssets(folder, name, problems)) {
    if (!pictures.empty()) source.bytes = PackAtlas(DecodeAll(pictures, problems));
    sources.push_back(std::move(source));
  }
  return sources;
}

Asset Shipped::Load(const String& path, Asset::Type type) {
  std::string key = path.ToLower().str();
  shippedAssets->scenesUnused.erase(key);
  for (LoadedAssets* loaded : {&CacheFor(type), &shippedAssets->unpainted})
    if (auto known = loaded->find(key); known != loaded->end() && known->second.Is(type)) return known->second;

  std::vector<std::string> problems;
  bool isRunning = World::Current().frame > 0;
  Asset made = isRunning && IsPicture(type) ? LoadUnpainted(path.str(), key, type, problems)
                                            : ReadShipped(path.view(), type, problems);
  Report(problems);
  if (!made && problems.empty()) Log::Error(Format("there is no such asset as \"{0}\"", path));
  if (made && !shippedAssets->unpainted.contains(key)) CacheFor(type)[key] = made;
  return made;
}

Task PreloadShipped(String path, Asset::Type type) {
  std::string key = path.ToLower().str();
  shippedAssets->scenesUnused.erase(key);
  while (shippedAssets->unpainted.contains(key)) co_await NextFrame();
  if (CacheFor(type).contains(key)) co_return;
  auto read = [path = path.str(), type] {
    std::vector<std::string> problems;
    Asset made = ReadShipped(path, type, problems);
    return problems.empty() ? made : Asset();
  };
  if (Asset made = co_await Worker::Run(read)) CacheFor(type).try_emplace(key, made);
}

static bool IsUnusedPicture(const Asset& asset) {
  if (asset.IsShared()) return false;
  if (auto atlas = asset.As<SpriteAtlas>()) return !atlas->IsInUse();
  auto sprite = asset.As<Sprite>();
  return sprite && sprite->texture.use_count() == 1;
}

void Shipped::ReleaseUnusedPictures() {
  if (shippedAssets->sharesPictures) return;
  std::erase_if(shippedAssets->loaded, [](const auto& each) { return IsUnusedPicture(each.second); });
}

void Shipped::ReleasePicturesOfFormerScenes() {
  if (shippedAssets->sharesPictures) return;
  std::erase_if(shippedAssets->loaded, [](const auto& each) {
    return IsUnusedPicture(each.second) && ++shippedAssets->scenesUnused[each.first] > 2;
  });
}

void Shipped::SharePictures() { shippedAssets->sharesPictures = true; }

Ref<Sprite> Shipped::GetSprite(const String& path) {
  std::size_t slash = path.view().rfind('/');
  std::string_view folder = slash == std::string_view::npos ? "" : path.view().substr(0, slash);
  Ref<Sprite> sprite;
  if (folder.substr(folder.rfind('/') + 1).find("Atlas") == std::string_view::npos) {
    sprite = Load<Sprite>(path);
  } else if (auto atlas = Load<SpriteAtlas>(String(folder) + "/SpriteAtlas")) {
    sprite = atlas->GetSprite(path.view().substr(slash + 1));
    if (!sprite) Log::Error(Format("there is no sprite \"{0}\"", path));
  }
  if (sprite) return sprite;
  Ref<Sprite>& missing = shippedAssets->missing;
  if (!missing) {
    Picture picture = Picture::Placeholder();
    missing = New<Sprite>();
    missing->texture = std::make_shared<Texture>(picture, TextureFilter::NEAREST);
    missing->width = missing->height = static_cast<float>(picture.width);
  }
  return missing;
}

}  // namespace velden
