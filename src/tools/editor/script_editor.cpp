#include "tools/editor/script_editor.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/player_text.h"
#include "storage/assets/asset_bundle_manager.h"
#include "talk/player/talk_script_manager.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/pages/tool_page.h"
#include "tools/editor/tag_palette.h"
#include "tools/editor/window/editor_dialog.h"
#include "tools/editor/window/editor_key_areas.h"
#include "tools/editor/window/editor_settings.h"
#include "tools/explorer/file_explorer.h"

namespace velden {

VELDEN_COMPONENT(ScriptEditor, "TalkScriptEditorController")

namespace {

constexpr auto FirstScript = "<fadeIn, #000000, 1.0>";
constinit Global<Ptr<ScriptEditor>> openEditor;

}  // namespace

Ptr<ScriptEditor> ScriptEditor::Instance() { return *openEditor; }

void ScriptEditor::Initialize() {
  *openEditor = this;
  AssetBundleManager::readsContent = true;
  for (Camera* camera : gameObject().world().FindAll<Camera>()) _editorCameras.push_back(camera);
  _cameraSetting->SetOptions({"１人用カメラ", "２人用カメラ", "３人用カメラ"});
  _cameraSetting->onValueChanged.Add(
      [this](int camera) { Edit([&](EditedScript& script) { script.settings.camera = camera; }); });
  _beginsBlack->onValueChanged.Add(
      [this](bool isOn) { Edit([&](EditedScript& script) { script.settings.isBlackout = isOn; }); });
  _talkScriptTitle->onValidateInput = [](char32_t typed) {
    return typed == ',' || typed == '<' || typed == '>' ? U'\0' : typed;  // they would break the header
  };
  _talkScriptTitle->onValueChanged.Add(
      [this](const String& title) { Edit([&](EditedScript& script) { script.settings.title = title; }); });
  OnClick(_newButton, &ScriptEditor::OnClickedNew);
  OnClick(_openButton, &ScriptEditor::OnClickedOpen);
  OnClick(_saveButton, &ScriptEditor::OnClickedSaveAs);
  OnClick(_exportButton, &ScriptEditor::OnClickedExport);
  OnClick(_searchButton, &ScriptEditor::SearchScripts);
  OnClick(_previewButton, &ScriptEditor::OnClickedPreview);
  OnClick(_previewFromSelectedButton, &ScriptEditor::OnClickedPreviewFromSelected);
  OnClick(_previewForceEndButton, &ScriptEditor::OnClickedEndPreview);
  OnClick(_settingButton, [this] {
    if (IsActive) _settings->OpenPanel();
  });
  OnClick(_endButton, &ScriptEditor::OnClickedQuit);
  _fileExplorer->AddFolderButton("自分のスクリプト", ScriptFiles::WritersFolder());
  _fileExplorer->AddFolderButton("ゲームのスクリプト", ScriptFiles::GameFolder());
  Platform::Current().mayClose = [this] {
    EndTyping();
    if (_isPreviewing) OnClickedEndPreview();  // it would hide the question
    if (!_script.IsDirty()) {
      KeepBackup();
      return true;
    }
    StartTask(OnClickedQuit());
    return false;
  };
  Begin();
}

void ScriptEditor::CleanUp() {
  AssetBundleManager::readsContent = false;
  Platform::Current().mayClose = nullptr;
  if (auto& showDocument = Platform::Current().desktop.showDocument) showDocument("");
}

void ScriptEditor::Begin() {
  preferences = EditorPreference::Load();
  ApplyPreferences();
  CreateUserNameFile();
  TalkScriptEditorLists::state->Load();
  BuildPalette();
  _script.Open(FirstScript);
  IsActive = true;
  StartTask(OfferBackup());
}

void ScriptEditor::BuildPalette() {
  GameObject& list = *_tagList->FindDeep("content");
  for (const PaletteCategory& category : TagPalette()) {
    auto* heading = Templates::Create<TextElement>("UI/Developer/Editor/Category", &list);
    heading->text = Format("--- {0} ---", category.name);
    for (const PaletteButton& button : category.buttons) AddTagButton(button);
  }
}

void ScriptEditor::AddTagButton(const PaletteButton& button) {
  constexpr Color Preset{0.67f, 1, 1, 1};
  auto* row = Templates::Create<Button>("UI/Developer/Editor/PaletteButton", _tagList->FindDeep("content"));
  row->gameObject().name = button.name;
  row->label->text = button.caption ? button.caption : button.name;
  if (!button.preset.empty()) row->Get<Image>()->color = Preset;
  OnClick(row, [this, &button] { AddTag(button); });
}

void ScriptEditor::AddTag(const PaletteButton& button) {
  InputDispatcher::Select(nullptr);  // so that the arrow keys work in the rows again, and Tab starts there
  _keyAreas->MarkArea(EditorKeyAreas::EditorArea::ROWS);
  bool isToWrite = false;
  Edit([&](EditedScript& script) { isToWrite = AddFromPalette(script, button); });
  RevealSelected();
  using Tool = ToolPages::TOOL_TYPE;
  if (_toolManager->ToolType == Tool::HISTORY) return;  // the writer sees there what he does
  isToWrite ? EditSelectedRow() : _toolManager->Open(Tool::ARGUMENTS);
}

void ScriptEditor::AddNextSpeech() { AddTag(NextSpeechButton()); }

void ScriptEditor::EditSelectedRow() { _toolManager->OnClickedButton(ToolPages::TOOL_TYPE::ARGUMENTS); }

void ScriptEditor::AddJumpLabelButton() { AddTagButton(JumpLabelButton()); }

void ScriptEditor::ApplyColors(const EditorColors& colors) {
  auto read = [](const String& color) { return TalkScriptUtility::ReadRgba(color.view()); };
  Get<Image>()->color = read(colors.BackGroundColor);
  _rows->Get<Image>()->color = read(colors.MainEditorColor);
  _keyAreas->SetColors(read(colors.CategoryActiveColor), read(colors.CategoryInactiveColor));
  _tagColors = {read(colors.TagColorStandard), read(colors.TagColorWait), read(colors.TagColorText),
                read(colors.TagColorSound)};
  _script.RefreshView();
}

Task ScriptEditor::ConfirmPreferences() {
  auto player = TalkScriptManager::Instance();
  player->SetAutoPace(preferences.autoPlay);
  player->SetLineNumbersShown(preferences.viewLineNumber);
  ApplyPreferences();
  if (!preferences.Save()) co_await TellInEditor("失敗 : 設定を保存できませんでした。");
}

Ptr<ResourceFileExplorer> ScriptEditor::resourceFileExplorer() { return &*_resourceFileExplorer; }

void ScriptEditor::Update() {
  ScreenController::Update();
  WatchPreview();
  RunShortcuts();
}

void ScriptEditor::LateUpdate() {
  // Pressing a row may end the typing in another row that has grown. The pressed row keeps its place until it is
  // released.
  if (Input::ThisFrame().touches.empty()) ShowRows();
  ShowWhetherSaved();
  constexpr double BackupEvery = 2;
  double now = gameObject().world().unscaledTime;
  if (now >= _nextBackup) {
    KeepBackup();
    _nextBackup = now + BackupEvery;
  }
  if (now >= _noteEnds) _note->SetActive(false);
  _wasTyping = _wereKeysTaken = false;  // IsTyping() and AreKeysTaken() use them, and are called again below
  _wasTyping = IsTyping();
  if (_wasTyping && _script.selected >= 0) _writtenRow = _script.rows()[_script.selected].id;
  _couldUndoTyping = CanUndoTyping();
  _wereKeysTaken = AreKeysTaken();
}

void ScriptEditor::ShowWhetherSaved() {
  constexpr Color Unsaved{0.85f, 0, 0, 1}, UnsavedOnGray{0.56f, 0, 0, 1}, Saved{0.1f, 0.1f, 0.2f, 1};
  bool isDirty = _script.IsDirty();
  _saveButton->label->color = isDirty ? Unsaved : Saved;
  _fileNameText->color = isDirty ? UnsavedOnGray : Saved;
  const char* state = isDirty ? "　未保存" : _path.IsNullOrEmpty() ? "" : "　保存済み";
  _fileNameText->text = PlainText(_script.fileName) + state;
  String document = (isDirty ? "*" : "") + _script.fileName;
  auto& showDocument = Platform::Current().desktop.showDocument;
  if (document != std::exchange(_shownDocument, document) && showDocument) showDocument(document);
}

void ScriptEditor::ShowNote(String text) {
  constexpr double Seconds = 3;
  _noteText->text = std::move(text);
  _note->SetActive(true);
  _noteEnds = gameObject().world().unscaledTime + Seconds;
}

void ScriptEditor::ShowRows() {
  if (TalkScriptEditorLists::state->LoadSoundsOf(_script.fileName)) _shownView.reset();
  if (_shownView == _script.ViewVersion()) return;
  _shownView = _script.ViewVersion();
  _rows->Show(_script);
  int next = _script.NextPlace(), last = _script.Count() - 1;
  _rows->MarkGap(_script.IsNextPlaceSet() ? std::min(next, last) : -1, next > last);
  int hidden = static_cast<int>(std::ranges::count(_script.rows(), true, &ScriptRow::isHidden));
  _hiddenText->gameObject().SetActive(hidden > 0);
  _hiddenText->text = Format("絞り込み中 : {0} / {1} 行", _script.Count() - hidden, _script.Count());
  _previewButton->label->text = preferences.useShortCut ? "再生 F3" : "再生";
  _talkScriptTitle->SetTextWithoutNotify(_script.settings.title);
  _cameraSetting->SetValueWithoutNotify(_script.settings.camera);
  _beginsBlack->SetIsOnWithoutNotify(_script.settings.isBlackout);
  _tagNameText->text = "";
  if (_script.selected < 0) return;
  String caption = CaptionOf(_script.rows()[_script.selected]);
  auto changed = RowsChangedWith(_script, _script.selected).size();
  _tagNameText->text = changed > 1 ? Format("{0}行をまとめて変更 : {1}", changed, caption) : caption;
}

}  // namespace velden
