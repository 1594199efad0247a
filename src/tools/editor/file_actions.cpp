// The editor's files: new, open, save, export, and the question before work is lost.
#include <filesystem>

#include "engine/platform/platform.h"
#include "tools/editor/script_files.h"
#include "tools/editor/talk_script_editor_controller.h"
#include "tools/editor/window/editor_dialog.h"

namespace velden {
namespace {

constexpr auto NewScriptName = "new_talkScript";
constexpr auto NewScript =
    "<BGMFadeIn, 27, 500><prologue,,,,1.0,1.0,1.0, ><BGMFadeOut, 0><bg, , 0, 1, 1, 1, #ffffff, #ffffff, 0,>"
    "<fadeIn, 黒色, 1.0, 0, 1><title><BGMFadeIn, 0, 500><bg, , 1, 1, 1, 1, #000000, #000000, 0,>";

}  // namespace

TaskOf<bool> TalkScriptEditorController::MayLoseChanges(String yes) {
  if (!_script.IsDirty()) co_return true;
  co_return co_await AskInEditor("保存していないデータは失われます。\nよろしいですか", {yes, "キャンセル"});
}

Task TalkScriptEditorController::OnClickedAddNewScript() {
  if (!IsActive || !co_await MayLoseChanges("新規")) co_return;
  _path = "";
  _script.fileName = NewScriptName;
  _script.Open(NewScript);
}

Task TalkScriptEditorController::OpenScript(String path) {
  ScriptFiles::Loaded loaded = ScriptFiles::Load(path);
  if (!loaded.text) {  // what was open stays open
    co_await TellInEditor(Format("You tried to open file [{0}].\n{1}", path, loaded.problem));
    co_return;
  }
  _path = path;
  _script.fileName = ScriptFiles::NameOf(path);
  _script.Open(*loaded.text);
}

TaskOf<bool> TalkScriptEditorController::MayWriteTo(String path) {
  if (path == _path || !std::filesystem::exists(path.str())) co_return true;
  co_return co_await AskInEditor(Format("{0}\nはすでにあります。上書きしますか", path), {"上書き", "キャンセル"});
}

// Null: cancelled, or the name can't be used.
TaskOf<String> TalkScriptEditorController::AskWhereTo(String question, String yes, String ending) {
  String name = co_await AskForName(question, _script.fileName, {yes, "キャンセル"});
  if (name.IsNull()) co_return name;
  if (!ScriptFiles::IsSafeName(name)) {
    co_await TellInEditor("失敗 : このファイル名は使えません。");
    co_return nullptr;
  }
  String path = ScriptFiles::PathOf(name, ending);
  co_return co_await MayWriteTo(path) ? path : String();
}

Task TalkScriptEditorController::OnClickedToolSaveButton() {
  if (!IsActive) co_return;
  String path = co_await AskWhereTo("保存するファイル名", "保存", ScriptFiles::PACKED);
  if (path.IsNull()) co_return;
  String problem = ScriptFiles::Save(path, _script.ExportText().view());
  if (problem.IsNullOrEmpty()) {
    _path = path;
    _script.fileName = ScriptFiles::NameOf(path);
    _script.MarkSaved();
  }
  co_await TellInEditor(problem.IsNullOrEmpty() ? "保存しました : " + path : "失敗 : " + problem);
}

Task TalkScriptEditorController::SaveTalkScript() {
  if (!IsActive) co_return;
  if (_path.IsNullOrEmpty()) co_return co_await OnClickedToolSaveButton();
  String problem = ScriptFiles::Save(_path, _script.ExportText().view());
  if (problem.IsNullOrEmpty())
    _script.MarkSaved();
  else
    co_await TellInEditor("失敗 : " + problem);
}

Task TalkScriptEditorController::OnClickedToolExportButton() {
  if (!IsActive) co_return;
  String path = co_await AskWhereTo("書き出すファイル名", "書き出し", ScriptFiles::PLAIN);
  if (path.IsNull()) co_return;
  String problem = ScriptFiles::Save(path, _script.ExportText().view());
  co_await TellInEditor(problem.IsNullOrEmpty() ? "保存しました : " + path : "失敗 : " + problem);
}

Task TalkScriptEditorController::OnApplicationEndButton() {
  if (!co_await AskInEditor("エディタを終了します。\n保存していないデータは失われます。\nよろしいですか",
                            {"終了", "キャンセル"}))
    co_return;
  Platform::Current().Quit();
}

Task TalkScriptEditorController::OnClickedOpen() {  // TODO: choose among the writers' files and the game's own
  if (!IsActive || !co_await MayLoseChanges("開く")) co_return;
}

}  // namespace velden
