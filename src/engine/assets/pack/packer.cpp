#include "engine/assets/pack/packer.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>
#include <thread>

#include "engine/assets/bundle_format.h"
#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/values/json.h"
#include "engine/values/md5.h"

namespace velden {
namespace fs = std::filesystem;

namespace {

constexpr std::string_view NotBundles[] = {"Assets", "master", "scenes", "settings", "web", "Sound/clips"};
const std::string AssetKind = "Asset/", TableKind = "Master/", PlatformFolder = "Android";  // as clients ask for them

std::string LowerCase(std::string_view text) { return String(text).ToLower().str(); }

std::string StampOf(const fs::path& file) {
  return std::to_string(fs::last_write_time(file).time_since_epoch().count()) + " " +
         std::to_string(fs::file_size(file)) + " " + file.filename().string() + "\n";
}

// Changes when the files or the version change. Without a version, the packer's program counts instead.
std::string KeyOf(const std::string& folder, const std::vector<std::string>& names, const std::string& version) {
  std::string stamps = version.empty() ? StampOf(fs::canonical("/proc/self/exe")) : version;
  for (auto& name : names) stamps += StampOf(Content::Locate(folder + "/" + name));
  return DigestText(stamps);
}

// Collects every text that could be the path of another asset.
void AddReferences(const Json& value, std::set<std::string>& to) {
  if (value.is_string()) {
    auto& text = value.get_ref<const std::string&>();
    if (std::size_t slash = text.rfind('/'); slash != text.npos) to.insert(LowerCase(text.substr(0, slash)));
  }
  if (value.is_structured())
    for (auto& each : value) AddReferences(each, to);
}
}  // namespace

bool Packer::Run() {
  ReadPackedBefore();
  auto folders = FoldersToPublish();
  std::set<std::string> wanted{AssetKind + PlatformFolder, AssetKind + PlatformFolder + ".manifest"};
  for (auto& folder : folders) wanted.insert(AssetKind + LowerCase(folder));
  for (auto& [path, packed] : _packedBefore)
    if (!path.starts_with(TableKind) && !wanted.contains(path)) fs::remove_all(_out / "packed" / path);

  auto attempt = [this](const std::string& origin, auto&& pack) {
    try {
      pack();
    } catch (const std::exception& error) {
      problems.push_back(origin + ": " + error.what());
    }
  };
  PackFolders(std::move(folders));
  for (auto& file : Content::NamesIn("master")) attempt("master/" + file, [&] { PackTable(file); });
  attempt("the manifest", [&] { PackManifest(); });
  WritePackedNow();
  if (!problems.empty()) return false;
  attempt("publishing", [&] {
    Publish(FilesOf(AssetKind), _out / "packed" / "Asset", _out / "Asset" / PlatformFolder);
    Publish(FilesOf(TableKind), _out / "packed" / "Master", _out / "Master");
  });
  return problems.empty();
}

// A bundle's file has the same path as its folder, so a folder with subfolders can't be a bundle. Files beside
// subfolders are shipped with the app.
std::vector<std::string> Packer::FoldersToPublish() {
  std::vector<std::string> found;
  auto walk = [&](auto& self, const std::string& folder) -> void {
    bool hasFolders = false;
    auto names = Content::NamesIn(folder);
    for (auto& name : names) {
      std::string path = folder.empty() ? name : folder + "/" + name;
      if (!fs::is_directory(Content::Locate(path))) continue;
      hasFolders = true;
      if (!std::ranges::count(NotBundles, path)) self(self, path);
    }
    if (!folder.empty() && !hasFolders && !names.empty()) found.push_back(folder);
  };
  walk(walk, "");
  return found;
}

void Packer::PackFolders(std::vector<std::string> folders) {
  std::set<std::string> names;
  std::erase_if(folders, [&](const std::string& folder) {
    if (names.insert(LowerCase(folder)).second) return false;
    problems.push_back(folder + ": another folder has this name, but for its capitals");
    return true;
  });
  struct Result {
    std::optional<Packed> packed;
    std::vector<std::string> faults;
  };
  std::vector<Result> results(folders.size());
  std::atomic<std::size_t> next = 0;
  std::thread::id caller = std::this_thread::get_id();
  auto pack = [&] {
    for (std::size_t i; (i = next++) < folders.size();) {
      try {
        results[i].packed = PackFolder(folders[i], results[i].faults);
      } catch (const std::exception& error) {
        results[i].faults.push_back(folders[i] + ": " + error.what());
      }
      if (tellProgress && std::this_thread::get_id() == caller)
        tellProgress(static_cast<int>(i * 100 / folders.size()));
    }
  };
  {
    std::vector<std::jthread> others;
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) others.emplace_back(pack);
    pack();
  }
  for (std::size_t i = 0; i < folders.size(); ++i) {
    if (results[i].packed) _packedNow[AssetKind + LowerCase(folders[i])] = std::move(*results[i].packed);
    std::ranges::move(results[i].faults, std::back_inserter(problems));
  }
}

Packer::Packed Packer::PackFolder(const std::string& folder, std::vector<std::string>& faults) {
  std::string bundle = LowerCase(folder), path = AssetKind + bundle;
  std::string key = KeyOf(folder, Content::NamesIn(folder), bundleVersion);
  if (const Packed* before = FindUnchanged(path, key)) return *before;

  auto assets = Shipped::ReadSources(folder, "", faults);
  std::set<std::string> names, references;
  for (auto& asset : assets) {
    if (!names.insert(LowerCase(asset.name)).second) faults.push_back(asset.origin + ": another asset has this name");
    if (asset.origin.ends_with(".json")) AddReferences(*ParseJson(asset.bytes), references);
    std::lock_guard lock(_gameStepsLock);
    if (finishAsset) finishAsset(asset, faults);
  }
  std::string bytes = WriteBundle(std::move(assets));
  if (std::lock_guard lock(_gameStepsLock); finishBundle) finishBundle(bundle, bytes);
  bool isFaultless = faults.empty();  // otherwise it is packed, and its faults are reported, the next time too
  return Write(path, isFaultless ? key : "", bytes, {references.begin(), references.end()});
}

void Packer::PackTable(const std::string& file) {
  if (!file.ends_with(".txt") || !writeTable) return;
  std::string table = file.substr(0, file.size() - 4), path = TableKind + table + ".pack";
  std::string key = KeyOf("master", {file}, "");
  const Packed* before = FindUnchanged(path, key);
  _packedNow[path] = before ? *before : Write(path, key, writeTable(table, Content::Read("master/" + file).value()));
}

void Packer::PackManifest() {
  Json manifest = Json::object();
  for (auto& [path, packed] : _packedNow) {
    if (!path.starts_with(AssetKind)) continue;
    std::set<std::string> needed;
    auto add = [&](auto& self, const Packed& from) -> void {
      for (auto& reference : from.references) {
        auto other = _packedNow.find(AssetKind + reference);
        if (other != _packedNow.end() && other->first != path && needed.insert(reference).second)
          self(self, other->second);
      }
    };
    add(add, packed);
    manifest[packed.file.path] = {{"hash", packed.file.digest}, {"dependencies", needed}};
  }
  std::string text = manifest.dump(1);
  auto write = [this](const std::string& path, const std::string& bytes) { _packedNow[path] = Write(path, "", bytes); };
  write(AssetKind + PlatformFolder, WriteBundle({{"AssetBundleManifest", "manifest", PlatformFolder, text}}));
  write(AssetKind + PlatformFolder + ".manifest", text);
}

const Packer::Packed* Packer::FindUnchanged(const std::string& path, const std::string& key) {
  auto before = _packedBefore.find(path);
  std::error_code none;
  if (before == _packedBefore.end() || before->second.key != key ||
      fs::file_size(_out / "packed" / path, none) != before->second.file.size)  // missing or incomplete
    return nullptr;
  ++keptCount;
  return &before->second;
}

Packer::Packed Packer::Write(const std::string& path, const std::string& key, const std::string& bytes,
                             std::vector<std::string> references) {
  fs::path file = _out / "packed" / path;
  fs::remove_all(file);  // the published file may be a link to this one
  fs::create_directories(file.parent_path());
  if (!std::ofstream(file, std::ios::binary).write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush())
    throw std::runtime_error("can't be written");
  std::string inside = path.substr(path.find('/') + 1);
  ++packedCount;
  return {{inside, DigestText(bytes), static_cast<std::uint32_t>(bytes.size())}, key, std::move(references)};
}

std::vector<PublishedFile> Packer::FilesOf(std::string_view kind) const {
  std::vector<PublishedFile> files;
  for (auto& [path, packed] : _packedNow)
    if (path.starts_with(kind)) files.push_back(packed.file);
  return files;
}

// Reads what was packed last time. If that is missing or broken, everything is packed again.
void Packer::ReadPackedBefore() {
  try {
    std::ifstream in(_out / "packed.json");
    Json record = Json::parse(in);
    for (auto& [path, each] : record.items())
      _packedBefore[path] = {
          {each.at("path"), each.at("digest"), each.at("size")}, each.at("key"), each.at("references")};
  } catch (const std::exception&) {
    _packedBefore.clear();
    fs::remove_all(_out / "packed");
  }
}

void Packer::WritePackedNow() const {
  Json record = Json::object();
  for (auto& [path, packed] : _packedNow)
    record[path] = {{"path", packed.file.path},
                    {"digest", packed.file.digest},
                    {"size", packed.file.size},
                    {"key", packed.key},
                    {"references", packed.references}};
  std::ofstream(_out / "packed.json") << record.dump(1);
}

}  // namespace velden
