#include "tools/editor/talk_script_editor_controller.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "engine/ui/touches.h"
#include "storage/assets/asset_bundle_manager.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/tag_palette.h"
#include "tools/editor/window/editor_dialog.h"
#include "tools/editor/window/tag_param.h"

namespace velden {

VELDEN_COMPONENT(TalkScriptEditorController)

namespace {

constexpr auto FirstScript = "<fadeIn, #000000, 1.0>", ButtonTemplate = "UI/Developer/Editor/Button";
constinit Global<Ptr<TalkScriptEditorController>> openEditor;

}  // namespace

Ptr<TalkScriptEditorController> TalkScriptEditorController::Instance() { return *openEditor; }

void TalkScriptEditorController::Initialize() {
  *openEditor = this;
  AssetBundleManager::readsContent = true;
  _cameraSetting->SetOptions({"１人用カメラ", "２人用カメラ", "３人用カメラ"});
  _cameraSetting->onValueChanged.Add(
      [this](int camera) { Edit([&](EditedScript& script) { script.settings.camera = camera; }); });
  _fullscreen->onValueChanged.Add(
      [this](bool isOn) { Edit([&](EditedScript& script) { script.settings.isBlackout = isOn; }); });
  _talkScriptTitle->onValueChanged.Add(
      [this](const String& title) { Edit([&](EditedScript& script) { script.settings.title = title; }); });
  OnClick(_newButton, &TalkScriptEditorController::OnClickedAddNewScript);
  OnClick(_openButton, &TalkScriptEditorController::OnClickedOpen);
  OnClick(_saveButton, &TalkScriptEditorController::OnClickedToolSaveButton);
  OnClick(_exportButton, &TalkScriptEditorController::OnClickedToolExportButton);
  OnClick(_endButton, &TalkScriptEditorController::OnApplicationEndButton);
  Platform::Current().mayClose = [this] {
    if (!_script.IsDirty() || EditorDialog::IsOpen()) return true;
    StartTask(OnApplicationEndButton());
    return false;
  };
  Begin();
}

void TalkScriptEditorController::Kill() {
  AssetBundleManager::readsContent = false;
  Platform::Current().mayClose = nullptr;
}

void TalkScriptEditorController::Begin() {
  TalkScriptEditorLists::state->Load();
  BuildPalette();
  _script.Open(FirstScript);
  IsActive = true;
}

void TalkScriptEditorController::BuildPalette() {
  GameObject& list = *_tagList->FindDeep("content");
  for (const PaletteCategory& category : TagPalette()) {
    auto* heading = Templates::Create<TextElement>("UI/Developer/Editor/Category", &list);
    heading->text = Format("--- {0} ---", category.name);
    for (const PaletteButton& button : category.buttons) {
      auto* row = Templates::Create<Button>("UI/Developer/Editor/PaletteButton", &list);
      row->label->text = button.key;
      OnClick(row, [this, &button] { Edit([&](EditedScript& script) { AddFromPalette(script, button); }); });
    }
  }
}

void TalkScriptEditorController::OnClickedRow(int row) {
  Edit([&](EditedScript& script) {
    const Keyboard& keyboard = Input::Frame().keyboard;
    if (keyboard.IsHeld(Keyboard::CONTROL))
      script.Mark(row, !script.rows()[row].isMarked);
    else if (keyboard.IsHeld(Keyboard::SHIFT))
      script.MarkRange(std::max(script.selected, 0), row);
    else
      script.Select(row);
  });
}

void TalkScriptEditorController::MoveTag(int row, int by) {
  Edit([&](EditedScript& script) { script.Move(row, by); });
}

void TalkScriptEditorController::SelectTagIndex(int row) {
  Edit([&](EditedScript& script) { script.Select(row); });
  ShowRows();
  _mainEditor->ScrollTo(_script.selected);
}
void TalkScriptEditorController::TagJump(int row) {
  SelectTagIndex(row);
  _mainEditor->ScrollToTop(_script.selected);
}

Color TalkScriptEditorController::ColorOf(TagType type) const {  // TODO: the preferences' colors
  return type == TagType::Wait ? Color{0.5f, 0.5f, 0.5f, 1} : Color{};
}

void TalkScriptEditorController::LateUpdate() {
  ShowRows();
  _saveButton->label->color = _script.IsDirty() ? Color{0.85f, 0, 0, 1} : Color{0.1f, 0.1f, 0.2f, 1};
}

void TalkScriptEditorController::ShowRows() {
  if (TalkScriptEditorLists::state->LoadSoundsOf(_script.fileName)) _shownLooks.reset();
  if (_shownLooks == _script.Looks()) return;
  _shownLooks = _script.Looks();
  _mainEditor->Show(_script);
  _fileNameText->text = _script.fileName;
  _talkScriptTitle->SetTextWithoutNotify(_script.settings.title);
  _cameraSetting->SetValueWithoutNotify(_script.settings.camera);
  _fullscreen->SetIsOnWithoutNotify(_script.settings.isBlackout);
  ShowParams();
}

void TalkScriptEditorController::ShowParams() {
  GameObject& area = *_paramView->FindDeep("content");
  for (int i = area.ChildCount() - 1; i >= 0; --i) area.Child(i)->Destroy();
  _tagNameText->text = "";
  if (_script.selected < 0) return;
  const ScriptRow& row = _script.rows()[_script.selected];
  const TagPanel& panel = PanelOf(row);
  _tagNameText->text = panel.name;
  for (std::size_t i = 0; i < panel.params.size(); ++i)
    TalkScriptEditorTagParam::Create(area, row, panel.order.empty() ? i : panel.order[i]);
}

}  // namespace velden
