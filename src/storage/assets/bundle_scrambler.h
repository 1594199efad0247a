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
  // The file's bytes, scrambled or unscrambled; nothing, and a line in the log, if it can't be read. A file that
  // doesn't begin like a bundle is already scrambled, and isn't scrambled again.
  static std::optional<std::string> ReadBundleFile(const String& path, const String& name, bool scrambles);
  static std::optional<std::string> ReadUnscrambled(const String& assetBundleName, ContentSource source);
  static bool ScrambleFile(const String& path, const String& assetBundleName);
  static void ScrambleBeginning(std::string& bytes, const String& name, bool scrambles);

  // Changes the engine's version in the header, so that bundles of the older engine open, too.
  static void ChangeAssetBundleHeader(std::string& bundle, bool toOldVersion);
};

}  // namespace velden
