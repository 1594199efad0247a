// The format of a bundle's file:
//
//     0  64 bytes that belong to the code that stores and publishes bundles (see below)
//    64  the index's length and checksum, then the index: JSON that says, by name, what each asset is and where it lies
//     …  the assets one after another, each with a checksum, compressed where that helps
//
// That code changes the header: it writes the first 29 bytes (Prefix and a build) anew, and replaces the next
// occurrence of the other build's text. The header contains both builds from the start, so that this search never
// reaches the index.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velden {

struct AssetSource;

struct BundleFormat {
  static constexpr std::string_view Signature = "VELDENB";
  static constexpr std::string_view Prefix{
      "VELDENB\0\0\0\0\x06"
      "5.x.x\0",
      18};
  static constexpr std::string_view Build = "2018.4.26f1", OldBuild = "2018.4.10f1";
  static constexpr std::size_t ReservedSize = 64;
  static constexpr std::size_t IndexStart = ReservedSize + 4 + 8;
  static constexpr std::size_t LargestAsset = 512 << 20;  // unpacked; a small file could claim to be huge

  static std::uint64_t Checksum(std::string_view bytes);
};

// The same assets give the same bytes, whatever their order.
std::string WriteBundle(std::vector<AssetSource> assets);

}  // namespace velden
