#include "engine/assets/bundle_format.h"

#include <lz4hc.h>

#include <algorithm>
#include <cstring>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"

namespace velden {

std::uint64_t BundleFormat::Checksum(std::string_view bytes) {
  std::uint64_t sum = bytes.size();
  while (!bytes.empty()) {
    std::uint64_t word = 0;
    std::size_t size = std::min<std::size_t>(bytes.size(), 8);
    std::memcpy(&word, bytes.data(), size);
    bytes.remove_prefix(size);
    sum = (sum ^ word) * 0x9E3779B97F4A7C15;
    sum ^= sum >> 29;
  }
  return sum;
}

static std::string CompressAsset(std::string_view bytes) {
  std::string packed(static_cast<std::size_t>(LZ4_compressBound(static_cast<int>(bytes.size()))), '\0');
  int size = LZ4_compress_HC(bytes.data(), packed.data(), static_cast<int>(bytes.size()),
                             static_cast<int>(packed.size()), LZ4HC_CLEVEL_DEFAULT);
  packed.resize(static_cast<std::size_t>(std::max(size, 0)));
  return size > 0 && packed.size() < bytes.size() ? packed : std::string(bytes);
}

std::string WriteBundle(std::vector<AssetSource> assets) {
  std::ranges::sort(assets, {}, &AssetSource::name);
  std::string payload;
  Json index = Json::object();
  for (const AssetSource& asset : assets) {
    if (asset.bytes.size() > BundleFormat::LargestAsset)
      throw std::runtime_error(asset.origin + " is too large for a bundle");
    std::string packed = CompressAsset(asset.bytes);
    index[asset.name] = {{"kind", asset.kind},
                         {"at", payload.size()},
                         {"stored", packed.size()},
                         {"size", asset.bytes.size()},
                         {"sum", BundleFormat::Checksum(packed)}};
    payload += packed;
  }
  std::string text = index.dump();
  using F = BundleFormat;
  std::string file(F::Prefix);
  for (std::string_view build : {F::Build, F::OldBuild, F::OldBuild, F::Build}) file += build;
  file.resize(BundleFormat::IndexStart);
  auto size = static_cast<std::uint32_t>(text.size());
  std::uint64_t sum = BundleFormat::Checksum(text);
  std::memcpy(&file[BundleFormat::ReservedSize], &size, 4);
  std::memcpy(&file[BundleFormat::ReservedSize + 4], &sum, 8);
  return file + text + payload;
}

}  // namespace velden
