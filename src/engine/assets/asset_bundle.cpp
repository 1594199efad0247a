#include "engine/assets/asset_bundle.h"

#include <fcntl.h>
#include <lz4.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstring>
#include <nlohmann/json.hpp>
#include <optional>
#include <unordered_map>

#include "engine/assets/bundle_format.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/log.h"
#include "engine/platform/worker.h"

namespace velden {

// Opening a bundle reads its file only up to the end of the index. Assets are read when somebody asks for them.
struct AssetBundle::File {
  struct Entry {
    std::string name, kind;
    std::uint64_t offset, storedSize, size, checksum;
    // Only the main thread uses these:
    Asset loaded;
    Ref<BackgroundLoad<Asset>> underWay = {};  // shared by all who ask for the same type meanwhile
    const void* typeUnderWay = nullptr;
  };
  std::string origin;
  std::optional<std::string> bytes;  // none: they are read from the file `origin`
  int file = -1;                     // stays open, since a download may replace the file meanwhile
  std::string restored;              // what is read instead of the file's first bytes
  std::unordered_map<std::string, Entry> entries;

  File() = default;
  File(const File&) = delete;
  ~File() {
    if (file >= 0) close(file);
  }
  void Open(const Action<std::string&>& restore);
  std::uint64_t Length() const;
  std::string Read(std::uint64_t at, std::uint64_t size) const;
  AssetSource Unpack(const Entry& entry) const;
  Asset ReadEntry(const Entry& entry, Asset::Type type) const;
  Entry* Find(const String& name) {
    auto found = entries.find(name.ToLower().str());
    return found == entries.end() ? nullptr : &found->second;
  }
  // Reads it. If that fails, logs the reason.
  static std::shared_ptr<File> Load(std::string origin, std::optional<std::string> bytes,
                                    const Action<std::string&>& restore = {});
  static Ref<AssetBundle> MakeBundle(std::shared_ptr<File> file);
};

std::uint64_t AssetBundle::File::Length() const {
  struct stat info;
  if (bytes) return bytes->size();
  return fstat(file, &info) ? 0 : static_cast<std::uint64_t>(info.st_size);
}

// Can be called on any thread.
std::string AssetBundle::File::Read(std::uint64_t at, std::uint64_t size) const {
  std::uint64_t length = Length();
  if (at > length || size > length - at) throw std::runtime_error("the bundle breaks off");
  if (bytes) return bytes->substr(at, size);
  std::string part(size, '\0');
  for (std::size_t done = 0; done < size;) {
    ssize_t read = pread(file, &part[done], size - done, static_cast<off_t>(at + done));
    if (read <= 0) throw std::runtime_error("the bundle can't be read");
    done += static_cast<std::size_t>(read);
  }
  if (at < restored.size()) part.replace(0, std::min(size, restored.size() - at), restored, at, size);
  return part;
}

void AssetBundle::File::Open(const Action<std::string&>& restore) {
  constexpr std::uint64_t ScrambledSize = 512;
  if (!bytes && (file = open(origin.c_str(), O_RDONLY | O_CLOEXEC)) < 0)
    throw std::runtime_error("there is no such bundle");
  if (restore) {
    std::string beginning = Read(0, std::min(ScrambledSize, Length()));
    restore(beginning);
    restored = std::move(beginning);
  }
  std::string head = Read(0, BundleFormat::IndexStart);
  if (!head.starts_with(BundleFormat::Signature)) throw std::runtime_error("this is no bundle");
  std::uint32_t size;
  std::uint64_t sum;
  std::memcpy(&size, &head[BundleFormat::ReservedSize], 4);
  std::memcpy(&sum, &head[BundleFormat::ReservedSize + 4], 8);
  std::string text = Read(BundleFormat::IndexStart, size);
  if (BundleFormat::Checksum(text) != sum) throw std::runtime_error("the bundle's index is damaged");
  Ref<const Json> index = ParseJson(text);
  for (auto& [name, each] : index->items())
    entries[String(name).ToLower().str()] = {name,
                                             each.at("kind"),
                                             BundleFormat::IndexStart + size + each.at("at").get<std::uint64_t>(),
                                             each.at("stored"),
                                             each.at("size"),
                                             each.at("sum"),
                                             {}};
  std::uint64_t length = Length();
  for (auto& [name, entry] : entries)
    if (entry.offset > length || entry.storedSize > length - entry.offset)
      throw std::runtime_error("the bundle breaks off");
}

AssetSource AssetBundle::File::Unpack(const Entry& entry) const {
  std::string packed = Read(entry.offset, entry.storedSize);
  if (BundleFormat::Checksum(packed) != entry.checksum) throw std::runtime_error("the asset is damaged");
  if (entry.storedSize != entry.size) {
    if (entry.size > std::min<std::uint64_t>(entry.storedSize * 256, BundleFormat::LargestAsset))
      throw std::runtime_error("the asset can't be that large");
    auto unpack = [&](std::uint64_t wanted) {
      std::string plain(wanted, '\0');
      int packedSize = static_cast<int>(packed.size()), plainSize = static_cast<int>(wanted);
      int size = wanted == entry.size
                     ? LZ4_decompress_safe(packed.data(), plain.data(), packedSize, plainSize)
                     : LZ4_decompress_safe_partial(packed.data(), plain.data(), packedSize, plainSize, plainSize);
      if (size != plainSize) throw std::runtime_error("the asset is damaged");
      return plain;
    };
    bool isPicture = entry.kind == "sprite" || entry.kind == "atlas";
    bool needsAll = Picture::keepsPixels || !isPicture;
    packed = unpack(needsAll ? entry.size : std::min(entry.size, AtlasHeadSize(unpack(4))));
  }
  return {entry.name, entry.kind, origin + ": " + entry.name, std::move(packed)};
}

Asset AssetBundle::File::ReadEntry(const Entry& entry, Asset::Type type) const {
  try {
    AssetSource source = Unpack(entry);
    source.readNeighbor = [this](std::string_view name) {
      auto other = entries.find(String(name).ToLower().str());
      return other == entries.end() ? AssetSource{} : Unpack(other->second);
    };
    return type.read(std::move(source));
  } catch (const std::exception& error) {
    Log::Error(Format("{0}: {1}: {2}", origin, entry.name, error.what()));
    return {};
  }
}

std::shared_ptr<AssetBundle::File> AssetBundle::File::Load(std::string origin, std::optional<std::string> bytes,
                                                           const Action<std::string&>& restore) {
  auto file = std::make_shared<File>();
  file->origin = std::move(origin);
  file->bytes = std::move(bytes);
  try {
    file->Open(restore);
    return file;
  } catch (const std::exception& error) {
    Log::Error(Format("{0}: {1}", file->origin, error.what()));
    return nullptr;
  }
}

Ref<AssetBundle> AssetBundle::File::MakeBundle(std::shared_ptr<File> file) {
  if (!file) return nullptr;
  auto bundle = New<AssetBundle>();
  bundle->_file = std::move(file);
  return bundle;
}

Ref<AssetBundle> AssetBundle::FromFile(const String& path) {
  return File::MakeBundle(File::Load(path.str(), std::nullopt));
}
Ref<AssetBundle> AssetBundle::FromScrambledFile(const String& path, const Action<std::string&>& restore) {
  return File::MakeBundle(File::Load(path.str(), std::nullopt, restore));
}
Ref<AssetBundle> AssetBundle::FromBytes(std::string bytes, const String& origin) {
  return File::MakeBundle(File::Load(origin.str(), std::move(bytes)));
}
Ref<BackgroundLoad<Ref<AssetBundle>>> AssetBundle::FromFileAsync(const String& path) {
  auto loading = New<BackgroundLoad<Ref<AssetBundle>>>();
  Worker::Run([origin = path.str()] { return File::Load(origin, std::nullopt); },
              [loading](std::shared_ptr<File> file) {
                loading->result = File::MakeBundle(std::move(file));
                loading->isDone = true;
              });
  return loading;
}

Asset AssetBundle::LoadAsset(const String& name, Asset::Type type) const {
  File::Entry* entry = _file->Find(name);
  if (!entry) return {};
  if (!entry->loaded.Is(type)) entry->loaded = _file->ReadEntry(*entry, type);
  return entry->loaded;
}

Ref<BackgroundLoad<Asset>> AssetBundle::LoadAssetAsync(const String& name, Asset::Type type) const {
  File::Entry* entry = _file->Find(name);
  if (entry && entry->underWay && entry->typeUnderWay == type.mark) return entry->underWay;
  auto loading = New<BackgroundLoad<Asset>>();
  loading->isDone = !entry || entry->loaded.Is(type);
  if (loading->isDone) {
    if (entry) loading->result = entry->loaded;
    return loading;
  }
  entry->underWay = loading;
  entry->typeUnderWay = type.mark;
  Worker::Run([file = _file, entry, type] { return file->ReadEntry(*entry, type); },
              [file = _file, entry, type, loading](Asset asset) {
                if (entry->underWay == loading) entry->underWay = nullptr;
                if (!entry->loaded.Is(type)) entry->loaded = asset;  // another request was faster
                loading->result = entry->loaded;
                loading->isDone = true;
              });
  return loading;
}

void AssetBundle::ReleaseUnused() const {
  for (auto& [key, entry] : _file->entries)
    if (!entry.loaded.IsShared()) entry.loaded = {};
}

bool AssetBundle::Contains(const String& name) const { return _file->Find(name); }

Array<String> AssetBundle::GetAllAssetNames() const {
  std::vector<String> names;
  for (auto& [key, entry] : _file->entries) names.push_back(entry.name);
  std::ranges::sort(names);
  return Array<String>(std::move(names));
}

void ReadAsset(const AssetSource& from, Ref<AssetBundleManifest>& to) {
  if (from.kind != "manifest") return;
  auto manifest = New<AssetBundleManifest>();
  Ref<const Json> bundles = ParseJson(from.bytes);
  for (auto& [bundle, each] : bundles->items()) {
    std::vector<String> needed;
    for (const std::string other : each.at("dependencies")) needed.push_back(other);
    manifest->entries[bundle] = {each.at("hash").get<std::string>(), Array<String>(std::move(needed))};
  }
  to = manifest;
}

Array<String> AssetBundleManifest::GetAllDependencies(const String& bundle) const {
  Entry* entry = entries.Find(bundle);
  return entry ? entry->dependencies : Array<String>::Empty();
}
String AssetBundleManifest::GetAssetBundleHash(const String& bundle) const {
  Entry* entry = entries.Find(bundle);
  return entry ? entry->hash : nullptr;
}

}  // namespace velden
