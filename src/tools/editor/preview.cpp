// The preview: the game's own player replaces the editor's window.
#include <algorithm>
#include <filesystem>

#include "engine/objects/world.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "frame/input/input_locks.h"
#include "frame/screens/open_list.h"
#include "state/velden_manager.h"
#include "talk/player/talk_tag.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/script_preview.h"
#include "tools/editor/window/editor_dialog.h"

namespace velden {
namespace {

constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

String UserNamePath() { return Format("{0}/{1}", Platform::Current().paths.persistent, ScriptEditor::UserNameFile); }

void ResizeWindow(int width, int height) {
  if (auto& resize = Platform::Current().desktop.resizeWindow) resize(width, height);
}

// A writer who has just read the story may go on tapping, so the editor ignores touches for a second.
Task PassOverClicks() {
  TouchBlock block;
  co_await Seconds(1);
}

}  // namespace

void ScriptEditor::ApplyPreferences() {
  std::pair size(preferences.screenSizeX, preferences.screenSizeY);
  if (std::exchange(_chosenSize, size) != size) ResizeWindow(size.first, size.second);  // else it stays as dragged
  ApplyColors(preferences.colors);
}

bool ScriptEditor::TryLoadUserName() {
  auto text = ReadFile(UserNamePath());
  if (!text) return false;
  std::string_view name = *text;
  if (name.starts_with(ByteOrderMark)) name.remove_prefix(ByteOrderMark.size());
  if (!name.empty()) VeldenManager::state->_playerName = name.substr(0, name.find_first_of("\r\n"));
  return true;
}

void ScriptEditor::CreateUserNameFile() {
  if (!std::filesystem::exists(UserNamePath().str()))
    ReplaceFile(UserNamePath(), std::string(ByteOrderMark) + "ＴＥＳＴＵＳＥＲ０１");
}

bool ScriptEditor::IsPreviewing() const { return _isPreviewing; }

Task ScriptEditor::OnClickedPreview() {
  EndTyping(/*keepsFocus=*/false);
  return BeginPreview(_script.ExportText());
}

Task ScriptEditor::OnClickedPreviewFromSelected() {
  EndTyping(/*keepsFocus=*/false);
  return BeginPreview(_script.ExportHeader() + BodyFrom(_script.rows(), std::max(_script.selected, 0)));
}

// First reports what the game would ignore. If the writer plays the script anyway, he isn't told again.
Task ScriptEditor::BeginPreview(String text) {
  if (!IsActive || _isPreviewing) co_return;
  RowFaults faults = FaultsOf(_script);
  String told = Format("{0} {1}", _script.OpeningCount(), faults.messageWithoutPlaces);
  if (told != _playedFaults && !faults.message.IsNullOrEmpty())
    if (!co_await AskInEditor(faults.message, {"再生", "直す"}) || !IsActive) {
      if (faults.firstRow >= 0) SelectRow(faults.firstRow);
      if (!faults.isHeaderWrong) co_return;
      Edit([](EditedScript& script) { script.RewriteHeader(); });
      ShowNote("ヘッダーを、いまの行と設定に合わせて書き直しました");
      co_return;
    }
  _playedFaults = told;
  TryLoadUserName();
  TagSoundPlayer::Instance().StopStreams();
  IsActive = false;
  _isPreviewing = true;
  SetCamerasOn(false);
  _window->SetActive(false);
  _previewPanel->SetActive(true);
  OpenList::AddOnTop(_previewForceEndButton->gameObject(), OpenLayer::PAGES).back = [this] { OnClickedEndPreview(); };
  auto& keepWindowSize = Platform::Current().desktop.keepWindowSize;
  _bringWindowBack = keepWindowSize ? keepWindowSize() : nullptr;
  ResizeWindow(preferences.previewSizeX, preferences.previewSizeY);
  auto player = TalkScriptManager::Instance();
  player->Variables.title = "";  // otherwise the last script's title and camera would stay
  player->Variables.cameraType = {};
  player->gameObject().SetActive(true);
  _preview = StartTask(player->Play({.file = _script.fileName, .text = text}).IgnoringResult());
}

void ScriptEditor::OnClickedEndPreview() {
  _isEndAsked = _isPreviewing;
  _previewPanel->SetActive(false);
}

// A script that is still loading ends as soon as it runs.
void ScriptEditor::WatchPreview() {
  if (!_isPreviewing) return;
  if (_preview.IsOver()) return EndPreview();  // also if the object that plays the script is gone
  auto player = TalkScriptManager::Instance();
  bool isRunning = player->State() == TalkScriptState::RUNNING || player->State() == TalkScriptState::PAUSE;
  if (!isRunning || !std::exchange(_isEndAsked, false)) return;
  player->ReplaceRest("");
  if (TalkTagPtr tag = player->Variables.currentTag) tag->ReleaseScript();  // a page waits for its button
}

void ScriptEditor::EndPreview() {
  IsActive = true;
  _isPreviewing = _isEndAsked = false;
  if (_bringWindowBack) _bringWindowBack();
  if (TalkScriptManager::Exists()) {
    auto player = TalkScriptManager::Instance();
    player->HideStage();
    player->ForgetAll();
    player->gameObject().SetActive(false);
  }
  bool isOverByItself = _previewPanel->activeSelf();
  _previewPanel->SetActive(false);
  if (isOverByItself) StartTask(PassOverClicks());
  SetCamerasOn(true);
  _window->SetActive(true);
}

void ScriptEditor::SetCamerasOn(bool on) {
  for (auto& camera : _editorCameras)
    if (camera) camera->SetEnabled(on);
}

}  // namespace velden
