#include "storage/assets/bundle_scrambler.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>

#include "engine/assets/bundle_format.h"
#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "storage/assets/bundle_files.h"

// Five characters, set by the build: the same for publishing bundles as for opening them.
#ifndef VELDEN_BUNDLE_KEY
#define VELDEN_BUNDLE_KEY "t4vRn"
#endif

namespace velden {

namespace {
struct ScrambledFolders {
  std::string_view top;
  std::vector<std::string_view> folders;
};
const std::vector<ScrambledFolders> ScrambledPaths{
    {"ui",
     {"cpbanner/", "exchangebanner/", "itemevent/", "questchapterbanner/", "accessory/", "emblem/", "iconmemorystone/",
      "iconmemorystonebattle/", "iconshop/", "observationbanner/", "questscenariobanner/", "gachabanner/",
      "gachabannerlarge/", "questeventbanner/", "questeventbannerlarge/", "loginbonus/", "seasonpass/",
      "fullmemorystone/", "dragonheavenbattle/"}},
    {"stage", {"hm_"}},
    {"rider", {"pl"}},
    {"monster", {"mo"}},
};

using KeyDigest = std::array<unsigned char, 16>;
KeyDigest KeyOfBundle(const String& name) {
  std::u16string wide = std::filesystem::path((name + VELDEN_BUNDLE_KEY).str()).u16string();
  std::string bytes;
  for (char16_t unit : wide) bytes += {static_cast<char>(unit & 255), static_cast<char>(unit >> 8)};
  KeyDigest digest;
  EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
  return digest;
}
}  // namespace

bool BundleScrambler::IsScrambled(const String& assetBundlePath) {
  auto contains = [&](std::string_view part) { return assetBundlePath.Contains(part); };
  if (std::ranges::any_of(std::array{"/100/", "/101/", "/102/"}, contains)) return false;
  if (std::ranges::none_of(std::array{"/atlas", "/model", "/res"}, contains)) return false;
  return std::ranges::any_of(ScrambledPaths, [&](const ScrambledFolders& each) {
    return assetBundlePath.StartsWith(each.top) && std::ranges::any_of(each.folders, [&](std::string_view folder) {
             return contains(std::string(each.top) + "/" + std::string(folder));
           });
  });
}

std::string BundleScrambler::Scramble(std::string_view bytes, const String& name) {
  KeyDigest key = KeyOfBundle(name);
  std::string result(bytes);
  for (std::size_t i = 0; i < result.size(); ++i) result[i] = static_cast<char>(result[i] ^ key[i % key.size()]);
  return result;
}

void BundleScrambler::ScrambleBeginning(std::string& bytes, const String& name, bool scrambles) {
  if (scrambles && !bytes.starts_with(BundleFormat::Signature)) return;
  std::size_t size = std::min(ScrambledLength, bytes.size());
  bytes.replace(0, size, Scramble(std::string_view(bytes).substr(0, size), name));
}

std::optional<std::string> BundleScrambler::ReadBundleFile(const String& path, const String& name, bool scrambles) {
  std::ifstream in(path.str(), std::ios::binary | std::ios::ate);
  std::string bytes(in ? static_cast<std::size_t>(std::max<std::streamoff>(in.tellg(), 0)) : 0, '\0');
  if (!in.seekg(0) || !in.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) {
    Log::Debug(path + " can't be read");
    return std::nullopt;
  }
  ScrambleBeginning(bytes, name, scrambles);
  return bytes;
}

std::optional<std::string> BundleScrambler::ReadUnscrambled(const String& assetBundleName, ContentSource source) {
  return ReadBundleFile(BundleFiles::GetFilePath(assetBundleName, source), assetBundleName, /*scrambles=*/false);
}

bool BundleScrambler::ScrambleFile(const String& path, const String& assetBundleName) {
  auto bytes = ReadBundleFile(path, assetBundleName, /*scrambles=*/true);
  if (bytes && ReplaceFile(path, *bytes)) return true;
  Log::Error("暗号化に失敗しました。" + path);
  return false;
}

void BundleScrambler::ChangeAssetBundleHeader(std::string& bundle, bool toOldVersion) {
  std::string_view to = toOldVersion ? BundleFormat::OldBuild : BundleFormat::Build;
  std::string_view from = toOldVersion ? BundleFormat::Build : BundleFormat::OldBuild;
  std::string header = std::string(BundleFormat::Prefix) + std::string(to);
  bundle.replace(0, header.size(), header);
  // The byte that ends a partial match isn't tried as the start of another: published bundles rely on this.
  std::size_t matched = 0;
  for (std::size_t i = header.size(); i < bundle.size(); ++i) {
    matched = bundle[i] == from[matched] ? matched + 1 : 0;
    if (matched < from.size()) continue;
    bundle.replace(i + 1 - from.size(), from.size(), to);
    return;
  }
}

}  // namespace velden
