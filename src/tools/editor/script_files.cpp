#include "tools/editor/script_files.h"

#include <unistd.h>

#include <filesystem>

#include "engine/assets/asset.h"
#include "engine/assets/content.h"
#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/values/utf8.h"
#include "net/codec/packed.h"
#include "talk/script/script_file.h"

namespace velden {
namespace fs = std::filesystem;

// Even for an administrator, who could still write to it.
static bool IsProtected(const fs::path& file, fs::perms rights) {
  constexpr auto Write = fs::perms::owner_write | fs::perms::group_write | fs::perms::others_write;
  return (rights & Write) == fs::perms::none || access(file.c_str(), W_OK) != 0;
}

// A file keeps its hard links, because the text is copied into it. If that fails, the draft is kept.
static bool ReplaceText(const fs::path& file, std::string_view bytes) {
  std::error_code error;
  if (auto names = fs::hard_link_count(file, error); error || names < 2) return ReplaceFile(file.string(), bytes);
  fs::path draft = file.string() + ".draft";
  return ReplaceFile(draft.string(), bytes) &&
         fs::copy_file(draft, file, fs::copy_options::overwrite_existing, error) && fs::remove(draft, error);
}

String ScriptFiles::WritersFolder() {
  String folder = Platform::Current().paths.persistent + "/talkscript/";
  std::error_code error;
  fs::create_directories(folder.str(), error);
  return folder;
}

String ScriptFiles::GameFolder() { return (Content::Root() / "Talk/").string(); }

ScriptFiles::Loaded ScriptFiles::Load(const String& path) try {
  std::optional<std::string> bytes = ReadFile(path);
  if (!bytes) return {.problem = "ファイルが見つかりませんでした。"};
  if (bytes->starts_with("\xEF\xBB\xBF")) bytes->erase(0, 3);
  std::string text = path.EndsWith(PACKED) ? DecodePacked<MasterTalkScriptRecord>(*bytes)->TalkScript.str() : *bytes;
  if (!IsUtf8(text)) return {.problem = "テキストファイル(UTF-8)ではありません。"};
  return {std::move(text)};
} catch (const std::exception& error) {
  return {.problem = error.what()};
}

String ScriptFiles::Save(const String& path, std::string_view text) {
  std::error_code error;
  fs::path file = fs::weakly_canonical(path.str(), error);
  if (error) file = path.str();
  fs::create_directories(file.parent_path(), error);
  std::optional<fs::perms> rights;
  if (fs::exists(file, error)) rights = fs::status(file, error).permissions();
  if (rights && IsProtected(file, *rights)) return path + "は書き込みが禁止されています。別の名前で保存してください。";
  std::string bytes =
      path.EndsWith(PACKED) ? EncodePacked(New<MasterTalkScriptRecord>(String(text))) : std::string(text);
  if (!ReplaceText(file, bytes)) return path + "に書き込めませんでした。";
  if (rights) fs::permissions(file, *rights, error);
  return "";
}

String ScriptFiles::WithoutEnding(const String& name) {
  return IsScript(name) ? String(fs::path(name.str()).replace_extension().string()) : name;
}

bool ScriptFiles::IsSafeName(const String& name) {
  fs::path path = name.str();
  if (path.filename().empty() || path.is_absolute() || name.view().find_first_of("\\,<>") != std::string_view::npos)
    return false;
  return std::ranges::none_of(path, [](const fs::path& part) { return part == ".." || part == "."; });
}

String ScriptFiles::NameOf(const String& path) {
  fs::path name = path.str();
  for (const String& folder : {WritersFolder(), GameFolder()})
    if (path.StartsWith(folder.view())) name = path.str().substr(folder.view().size());
  return name.is_absolute() ? name.stem().string() : name.replace_extension().string();
}

static std::string BackupFile() { return Platform::Current().paths.persistent.str() + "/backup/unsaved.txt"; }

// Its first line is the path.
ScriptBackup ScriptBackup::Load() {
  std::string file = ReadFile(BackupFile()).value_or("");
  std::size_t end = std::min(file.find('\n'), file.size());
  return {.path = file.substr(0, end), .text = file.substr(std::min(end + 1, file.size()))};
}

void ScriptBackup::Keep() const {
  std::error_code error;
  fs::path file = BackupFile();
  if (text.IsNullOrEmpty()) return void(fs::remove(file, error));
  fs::create_directories(file.parent_path(), error);
  if (!ReplaceFile(file.string(), path.str() + "\n" + text.str())) Log::Warning("no backup : " + String(file.string()));
}

}  // namespace velden
