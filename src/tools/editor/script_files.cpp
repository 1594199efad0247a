#include "tools/editor/script_files.h"

#include <filesystem>

#include "engine/assets/asset.h"
#include "engine/assets/content.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "net/codec/packed.h"
#include "talk/script/script_file.h"

namespace velden {
namespace fs = std::filesystem;

String ScriptFiles::FilePath() {
  String folder = Platform::Current().paths.persistent + "/talkscript/";
  std::error_code error;
  fs::create_directories(folder.str(), error);
  return folder;
}

String ScriptFiles::GamePath() { return (Content::Root() / "Talk/").string(); }

ScriptFiles::Loaded ScriptFiles::Load(const String& path) try {
  std::optional<std::string> bytes = ReadFile(path);
  if (!bytes) return {.problem = "ファイルが見つかりませんでした。"};
  if (bytes->starts_with("\xEF\xBB\xBF")) bytes->erase(0, 3);
  if (!path.EndsWith(PACKED)) return {std::move(bytes)};
  return {DecodePacked<MasterTalkScriptRecord>(*bytes)->TalkScript.str()};
} catch (const std::exception& error) {
  return {.problem = error.what()};
}

String ScriptFiles::Save(const String& path, std::string_view text) {
  std::error_code error;
  fs::create_directories(fs::path(path.str()).parent_path(), error);
  std::string bytes =
      path.EndsWith(PACKED) ? EncodePacked(New<MasterTalkScriptRecord>(String(text))) : std::string(text);
  return ReplaceFile(path, bytes) ? String("") : path + "に書き込めませんでした。";
}

bool ScriptFiles::IsSafeName(const String& name) {
  fs::path path = name.str();
  if (path.filename().empty() || path.is_absolute() || name.view().find_first_of("\\,<>") != std::string_view::npos)
    return false;
  return std::ranges::none_of(path, [](const fs::path& part) { return part == ".." || part == "."; });
}

String ScriptFiles::NameOf(const String& path) {
  fs::path name = path.str();
  for (const String& folder : {FilePath(), GamePath()})
    if (path.StartsWith(folder.view())) name = path.str().substr(folder.view().size());
  return name.is_absolute() ? name.stem().string() : name.replace_extension().string();
}

}  // namespace velden
