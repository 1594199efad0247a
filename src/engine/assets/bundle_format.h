// The form of a bundle's file:
//
//     0  64 bytes that belong to whoever stores and publishes bundles (see below)
//    64  the index's length and checksum, then the index: JSON, by name what each asset is and where it lies
//     …  the assets one after another, each with a checksum, compressed where that helps
//
// Before a bundle is opened, its first 29 bytes may be written anew, and the first place behind them that holds one
// build's text is changed to the other's. Both texts therefore stand there from the start, and no search gets as far as
// the index.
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
  static constexpr std::size_t Reserved = 64;
  static constexpr std::size_t IndexStart = Reserved + 4 + 8;

  static std::uint64_t Checksum(std::string_view bytes);
};

// The same assets give the same bytes, whatever their order.
std::string WriteBundle(std::vector<AssetSource> assets);

}  // namespace velden
