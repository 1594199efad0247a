// The editor's files: new, open, save, export, and the question before work is lost.
#include <filesystem>

#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/player_text.h"
#include "frame/popups/loading_holds.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/script_preview.h"
#include "tools/editor/tag_search.h"
#include "tools/editor/window/argument_field.h"
#include "tools/editor/window/editor_dialog.h"
#include "tools/explorer/file_explorer.h"

namespace velden {
namespace {

constexpr auto NewScriptName = "new_talkScript";
constexpr auto NewScript =
    "<BGMFadeIn, 27, 500><prologue,,,,1.0,1.0,1.0, ><BGMFadeOut, 0><bg, , 0, 1, 1, 1, #ffffff, #ffffff, 0,>"
    "<fadeIn, 黒色, 1.0, 0, 1><title><BGMFadeIn, 0, 500><bg, , 1, 1, 1, 1, #000000, #000000, 0,>";

// While one of these lives, the editor takes no input.
struct SearchRun {
  explicit SearchRun(Ptr<ScriptEditor> of) : editor(of) { editor->IsActive = false; }
  ~SearchRun() {
    if (editor) editor->IsActive = true;
  }
  Ptr<ScriptEditor> editor;
  LoadingHold loading{/*blocksTouches=*/false};
};

}  // namespace

TaskOf<bool> ScriptEditor::AskToLoseChanges(String yes, String introduction) {
  if (!_script.IsDirty()) co_return true;
  DialogAnswer answer =
      co_await AskWhetherToSave(introduction + "保存していないデータは失われます。\nよろしいですか",
                                {.yes = yes, .no = "キャンセル", .losesWork = true, .save = "保存して" + yes});
  if (answer == DialogAnswer::SAVE) co_await Save();
  co_return answer == DialogAnswer::YES || !_script.IsDirty();
}

Task ScriptEditor::OnClickedNew() {
  if (!IsActive || !co_await AskToLoseChanges("新規")) co_return;
  _path = "";
  _script.fileName = NewScriptName;
  _script.Open(NewScript);
  SelectRow(_script.Count() - 1);  // where the writer continues
  _talkScriptTitle->ActivateInputField();
}

Task ScriptEditor::OpenScript(String path) {
  ScriptFiles::Loaded loaded = ScriptFiles::Load(path);
  if (!loaded.text) {  // what was open stays open
    co_await TellInEditor(Format("You tried to open file [{0}].\n{1}", PlainText(path), loaded.problem));
    co_return;
  }
  _path = path;
  _agreedPath = "";
  _onDisk = *loaded.text;
  _script.fileName = ScriptFiles::NameOf(path);
  _script.Open(*loaded.text);
  SelectRow(0);
  String saved = _script.ExportText();
  std::string changed;
  for (int place : ChangedPieces(*loaded.text, saved.view())) changed += Format("{0},", place).view();
  if (!changed.empty()) co_await TellInEditor("※以下の行に変更がありました。\n" + changed);
}

// Asks before overwriting another script, or this one if somebody else has changed its file. For a file that isn't a
// script it asks only once.
TaskOf<bool> ScriptEditor::AskToWriteTo(String path) {
  if (!std::filesystem::exists(path.str())) co_return true;
  bool isOpen = path == _path, isAsOpened = isOpen && ScriptFiles::Load(path).text == _onDisk;
  if (isAsOpened && (ScriptFiles::IsScript(path) || path == _agreedPath)) co_return true;
  const char* what = !isOpen || _onDisk.empty() ? "はすでにあります"
                     : !isAsOpened              ? "は開いた後に変更されています"
                                                : "はスクリプト(.talk、.bytes)ではありません";
  bool isAgreed = co_await AskInEditor(Format("{0}\n{1}。上書きしますか", PlainText(path), what),
                                       {.yes = "上書き", .no = "キャンセル", .losesWork = true});
  if (isAgreed) _agreedPath = path;
  co_return isAgreed;
}

// Returns what went wrong, or an empty text.
String ScriptEditor::SaveTo(const String& path) {
  String name = ScriptFiles::NameOf(path), text = _script.ExportText(name);
  if (String problem = ScriptFiles::Save(path, text.view()); !problem.IsNullOrEmpty()) return problem;
  _path = path;
  _script.fileName = name;
  _script.MarkSaved();
  _onDisk = text.str();
  return "";
}

// Null: cancelled, or the name can't be used.
TaskOf<String> ScriptEditor::AskWhereTo(String question, String yes, String ending) {
  if (_path.IsNullOrEmpty()) question = Format("{0}\n保存先 : {1}", question, ScriptFiles::WritersFolder());
  String name = co_await AskForName(question, _script.fileName, {yes, "キャンセル"});
  if (name.IsNull()) co_return name;
  name = name.Trim();
  bool isBack = name == _script.fileName && _path.EndsWith(ending.view());  // to its current file
  if (!isBack) name = ScriptFiles::WithoutEnding(name);
  if (!isBack && !ScriptFiles::IsSafeName(name)) {
    co_await TellInEditor("失敗 : このファイル名は使えません。");
    co_return nullptr;
  }
  String path = isBack ? _path : ScriptFiles::PathOf(name, ending);
  co_return co_await AskToWriteTo(path) ? path : String();
}

// Also reports what the game would ignore, but that never prevents saving.
Task ScriptEditor::TellSaved(String file, String problem) {
  if (!problem.IsNullOrEmpty()) co_return co_await TellInEditor("失敗 : " + problem);
  co_await TellInEditor(Format("保存しました : {0}\n\n{1}", file, FaultsOf(_script).message).Trim());
}

Task ScriptEditor::OnClickedSaveAs() {
  if (!IsActive) co_return;
  String ending = _path.EndsWith(ScriptFiles::PLAIN) ? ScriptFiles::PLAIN : ScriptFiles::PACKED;
  String path = co_await AskWhereTo("保存するファイル名", "保存", ending);
  if (path.IsNull()) co_return;
  String problem = SaveTo(path);
  String place = path.Substring(0, path.Length() - ending.Length());
  co_await TellSaved(Format("{0}{1}\nパス：{2}", ScriptFiles::NameOf(path), ending, place), problem);
}

Task ScriptEditor::Save() {
  if (!IsActive) co_return;
  EndTyping();
  if (_path.IsNullOrEmpty()) co_return co_await OnClickedSaveAs();
  if (!co_await AskToWriteTo(_path)) co_return;
  if (String problem = SaveTo(_path); !problem.IsNullOrEmpty()) co_return co_await TellSaved(_path, problem);
  ShowNote("保存しました : " + PlainText(_script.fileName));
}

Task ScriptEditor::OnClickedExport() {
  if (!IsActive) co_return;
  String path = co_await AskWhereTo("書き出すファイル名", "書き出し", ScriptFiles::PLAIN);
  if (path.IsNull()) co_return;
  String name = ScriptFiles::NameOf(path);
  String problem = path == _path ? SaveTo(path) : ScriptFiles::Save(path, _script.ExportText(name).view());
  constexpr auto IntoTheGame = "content/Talk に置き、master_quest_scenario に書くとゲームに入ります。";
  co_await TellSaved(Format("{0}{1}\nパス：{2}\n{3}", name, ScriptFiles::PLAIN, path, IntoTheGame), problem);
}

Task ScriptEditor::OnClickedQuit() {
  if (!co_await AskToLoseChanges("終了", "エディタを終了します。\n")) co_return;
  _script.MarkSaved();  // whatever is lost now is lost on purpose
  KeepBackup();
  Platform::Current().Quit();
}

void ScriptEditor::KeepBackup() {
  EditedScript script = _script;
  Ptr<GameObject> focus = InputDispatcher::Selected();
  if (auto* param = focus ? focus->GetInParents<ArgumentField>() : nullptr) param->CommitTyping(script);
  ScriptBackup backup;
  if (script.IsDirty()) backup = {.path = _path, .text = script.ExportText()};
  if (backup != _backup) backup.Keep();
  _backup = std::move(backup);
}

// Only a click on the button discards the backup; Enter and Escape open it.
Task ScriptEditor::OfferBackup() {
  ScriptBackup kept = ScriptBackup::Load();
  if (kept.text.IsNullOrEmpty()) co_return;
  String name = kept.path.IsNullOrEmpty() ? String(NewScriptName) : ScriptFiles::NameOf(kept.path);
  String question = Format("前回、保存されないまま終わったスクリプトがあります。\n{0}", PlainText(name));
  if (co_await AskInEditor(question, {.yes = "捨てる", .no = "元に戻す", .losesWork = true}))
    co_return ScriptBackup().Keep();
  _path = kept.path;
  _onDisk.clear();  // the file on disk is older
  _script.fileName = name;
  _script.Open(kept.text.view());
  _script.MarkUnsaved();
  _backup = std::move(kept);
  SelectRow(0);
}

Task ScriptEditor::OnClickedOpen() {
  if (!IsActive || !co_await AskToLoseChanges("開く")) co_return;
  String folder = std::filesystem::path(_path.str()).parent_path().string();
  if (folder.IsNullOrEmpty() || !std::filesystem::is_directory(folder.str())) folder = ScriptFiles::WritersFolder();
  String path = co_await AskExplorer(Ptr<FileExplorer>(&*_fileExplorer), folder);
  if (path.IsNull() || !IsActive) co_return;
  if (path.EndsWith("/")) co_return co_await TellInEditor("ファイルを選択してください。");
  co_await OpenScript(path);
}

// Searches one file per frame. Whatever happens, the editor takes input again afterwards.
Task ScriptEditor::SearchScripts() {
  if (!IsActive) co_return;
  String pattern = co_await AskForName("全てのスクリプトから検索\n<bg, *, 0> : タグ　　それ以外 : テキスト", _searched,
                                       {"検索", "キャンセル"});
  if (pattern.IsNullOrEmpty() || !IsActive) co_return;
  _searched = pattern;
  String result = pattern + "\n", shown = "", path = ScriptFiles::WritersFolder() + ScriptSearch::ResultFile;
  std::size_t count = 0;
  {
    SearchRun run(this);
    for (const String& folder : {ScriptFiles::WritersFolder(), ScriptFiles::GameFolder()})
      for (const String& file : ScriptSearch::FilesBelow(folder)) {
        String hits = ScriptSearch::HitsIn(file, folder, pattern);
        result = result + hits;
        if (!hits.IsNullOrEmpty()) shown = Format("{0}\n{1}", shown, hits.Trim().Replace("\n", " : "));
        ++count;
        co_await NextFrame();
      }
  }
  if (count == 0) co_return;
  bool isWritten = ReplaceFile(path, "\xEF\xBB\xBF" + result.str());
  if (shown.IsNullOrEmpty()) shown = "\n見つかりませんでした。";
  constexpr int MostShown = 850;
  if (shown.Length() > MostShown) shown = shown.Substring(0, MostShown) + "…";
  String told = isWritten ? path : "失敗 : " + path + "に書き込めませんでした。";
  co_await TellInEditor(Format("{0}\n\n{1}", told, PlainText(pattern + "\n" + shown)));
}

}  // namespace velden
