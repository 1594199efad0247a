// Bundles of characters, stages and some pictures are stored with their beginning scrambled by their own name.
#pragma once
#include <optional>
#include <string>

#include "engine/values/string.h"

namespace velden {

enum class ContentSource : std::int32_t;

struct BundleScrambler {
  static constexpr std::size_t ScrambledLength = 512;
  static bool IsScrambled(const String& assetBundlePath);

  // The same step scrambles and unscrambles.
  static std::string Scramble(std::string_view bytes, const String& name);
  // The file's bytes, scrambled or unscrambled; nothing, and a line in the log, where it can't be read. What doesn't
  // begin as a bundle is scrambled already, and isn't scrambled again.
  static std::optional<std::string> ReadBundleFile(const String& path, const String& name, bool scrambles);
  static std::optional<std::string> ReadUnscrambled(const String& assetBundleName, ContentSource source);
  static bool ScrambleFile(const String& path, const String& assetBundleName);
  static void ScrambleBeginning(std::string& bytes, const String& name, bool scrambles);

  // Bundles built by the older engine open like those of this one.
  static void ChangeAssetBundleHeader(std::string& bundle, bool toOldVersion);
};

}  // namespace velden
