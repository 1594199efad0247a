// pack OUT [CONTENT]: packs content/ into OUT for the download host.
#include <cstdio>

#include "engine/assets/content.h"
#include "engine/assets/pack/packer.h"
#include "master/pack/table_text.h"
#include "storage/assets/asset_bundle_cripter.h"

int main(int count, char** arguments) {
  if (count < 2) return std::fprintf(stderr, "pack OUT [CONTENT]\n"), 2;
  if (count > 2) velden::Content::SetRoot(arguments[2]);
  velden::Packer packer(arguments[1]);
  packer.writeTable = [](std::string_view table, std::string_view text) { return velden::PackTable(table, text); };
  packer.finishBundle = [](const std::string& bundle, std::string& bytes) {
    if (velden::AssetBundleCripter::CheckCriptAssetBundle(bundle))
      velden::AssetBundleCripter::CryptBundle(bytes, bundle, true);
  };
  bool isDone = packer.Run();
  for (auto& note : packer.notes) std::printf("note: %s\n", note.c_str());
  for (auto& problem : packer.problems) std::fprintf(stderr, "error: %s\n", problem.c_str());
  std::printf("packed %d, kept %d\n", packer.packed, packer.kept);
  return isDone ? 0 : 1;
}
