#include "sandbox/publish.h"

#include <unistd.h>

#include <cstdio>

#include "engine/assets/pack/packer.h"
#include "engine/platform/files.h"
#include "master/pack/table_text.h"
#include "storage/assets/bundle_scrambler.h"
#include "storage/download/download_lists.h"
#include "talk/script/script_file.h"

namespace velden {
namespace {

// What would come with a phone's app: the same files, in the place where the client looks for its own.
void ShipTutorialSet(const std::filesystem::path& published) {
  namespace fs = std::filesystem;
  fs::path shipped = published / "shipped";
  fs::create_directories(shipped / "Tutorial_Asset");
  for (auto [link, folder] : {std::pair("Tutorial_Asset/Android", "Asset/Android"), {"Tutorial_Master", "Master"}}) {
    String info = ReadFile((published / folder / "DlListInfo.json").string()).value();
    fs::path current = fs::absolute(published / folder / DownloadListInfo::CreateFromJSON(info)->listver.str());
    std::error_code none;
    if (fs::read_symlink(shipped / link, none) == current) continue;
    fs::remove(shipped / link);
    fs::create_directory_symlink(current, shipped / link);
  }
}

}  // namespace

bool PublishContent(const std::filesystem::path& to, const std::string& version) {
  Packer packer(to);
  packer.bundleVersion = version;
  packer.writeTable = [](std::string_view table, std::string_view text) { return PackTable(table, text); };
  packer.finishAsset = PackTalkScript;
  packer.finishBundle = [](const std::string& bundle, std::string& bytes) {
    if (BundleScrambler::IsScrambled(bundle)) BundleScrambler::ScrambleBeginning(bytes, bundle, /*scrambles=*/true);
  };
  if (isatty(STDERR_FILENO))
    packer.tellProgress = [](int percent) { std::fprintf(stderr, "\rPacking: %d%%", percent); };
  bool isDone = packer.Run();
  if (packer.tellProgress) std::fprintf(stderr, "\r\033[K");
  for (auto& problem : packer.problems) std::fprintf(stderr, "error: %s\n", problem.c_str());
  if (isDone) ShipTutorialSet(to);
  return isDone;
}

}  // namespace velden
