#include "sandbox/publish.h"

#include <cstdio>

#include "engine/assets/pack/packer.h"
#include "master/pack/table_text.h"
#include "storage/assets/asset_bundle_cripter.h"

namespace velden {

bool PublishContent(const std::filesystem::path& to) {
  Packer packer(to);
  packer.writeTable = [](std::string_view table, std::string_view text) { return PackTable(table, text); };
  packer.finishBundle = [](const std::string& bundle, std::string& bytes) {
    if (AssetBundleCripter::CheckCriptAssetBundle(bundle)) AssetBundleCripter::CryptBundle(bytes, bundle, true);
  };
  bool isDone = packer.Run();
  for (auto& note : packer.notes) std::fprintf(stderr, "note: %s\n", note.c_str());
  for (auto& problem : packer.problems) std::fprintf(stderr, "error: %s\n", problem.c_str());
  std::fprintf(stderr, "packed %d, kept %d\n", packer.packed, packer.kept);
  return isDone;
}

}  // namespace velden
