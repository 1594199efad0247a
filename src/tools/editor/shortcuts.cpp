// The editor's keys. They act while the setting for them is on.
#include <algorithm>

#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"
#include "talk/player/talk_script_manager.h"
#include "tools/editor/pages/tool_page.h"
#include "tools/editor/pasted_text.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/window/editor_dialog.h"
#include "tools/editor/window/editor_key_areas.h"
#include "tools/editor/window/editor_settings.h"
#include "tools/editor/window/key_area.h"
#include "tools/explorer/file_explorer.h"

namespace velden {
namespace {

Ptr<InputField> FocusedField() {
  Ptr<GameObject> focus = InputDispatcher::Selected();
  return focus ? focus->Get<InputField>() : nullptr;
}

}  // namespace

bool ScriptEditor::AreKeysTaken() const {
  Ptr<GameObject> focus = InputDispatcher::Selected();
  auto* list = focus ? focus->Get<Dropdown>() : nullptr;
  return _wereKeysTaken || EditorDialog::IsOpen() || _fileExplorer->IsOpen() || _resourceFileExplorer->IsOpen() ||
         _settings->gameObject().activeSelf() || (list && list->IsShown());
}

bool ScriptEditor::IsTyping() const { return _wasTyping || FocusedField(); }

bool ScriptEditor::HasJustWritten() const {
  return _script.selected >= 0 && _script.rows()[_script.selected].id == _writtenRow;
}

bool ScriptEditor::CanUndoTyping() const {
  Ptr<InputField> field = FocusedField();
  return field && field->CanUndo();
}

void ScriptEditor::EndTyping(bool keepsFocus) {
  Ptr<InputField> field = FocusedField();
  if (!field) return;
  if (keepsFocus)
    field->onEndEdit.Invoke(field->Text());
  else
    field->DeactivateInputField();
}

void ScriptEditor::RunShortcuts() {
  if (AreKeysTaken()) return;
  if (!preferences.useShortCut) return RunWithoutShortcuts();
  RunRowShortcuts();
  RunCommonShortcuts();
}

// A copied script can still be pasted, as in a field. For other common keys a note says how to switch them on.
void ScriptEditor::RunWithoutShortcuts() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  auto isPressed = [&](int key) { return keyboard.IsPressedWith(Keyboard::CONTROL, key); };
  if (isPressed('V') && !IsTyping() && IsForRows(Platform::Current().ClipboardText())) return PasteRows();
  if (isPressed('S') || (!IsTyping() && std::ranges::any_of(std::string_view("CVXZY"), isPressed)))
    ShowNote("このキーは「設定」の「ショートカットキーを使う」で使えます");
}

void ScriptEditor::RunRowShortcuts() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  auto isWithControl = [&](int key) { return keyboard.IsPressedWith(Keyboard::CONTROL, key); };
  if (isWithControl(Keyboard::F1))
    CopyMarked();
  else if (isWithControl(Keyboard::F2))
    PasteFromClipboard();
  else if (isWithControl(Keyboard::F3))
    ConvertClipboard();
  if (IsTyping()) return;
  if (isWithControl('C'))
    CopyMarked();
  else if (isWithControl('X'))
    CutMarked();
  else if (isWithControl('V'))
    PasteRows();
  else if (isWithControl('A'))
    MarkAll();
  bool movesRow = keyboard.IsHeld(Keyboard::SHIFT);
  if (isWithControl(Keyboard::UP) && !movesRow)
    JumpToRow(0);
  else if (isWithControl(Keyboard::DOWN) && !movesRow)
    JumpToRow(_script.Count() - 1);
  if (keyboard.IsPressed(Keyboard::DELETE)) DeleteMarked();
  if (keyboard.IsPressed(Keyboard::ESCAPE) && _keyAreas->IsInRows()) ForgetCopied();
}

void ScriptEditor::RunCommonShortcuts() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  bool isControl = keyboard.IsHeld(Keyboard::CONTROL);
  auto isPressed = [&](int key) { return keyboard.IsPressed(key); };
  if (isControl && isPressed('H'))
    _toolManager->OpenFilterPage();
  else if (isControl && isPressed(Keyboard::ESCAPE))
    Edit([](EditedScript& script) { script.ForgetHistory(); });
  else if (isControl && isPressed('Q'))
    StartTask(SearchScripts());

  if (isControl && !_couldUndoTyping) {
    if (IsPressedOrRepeated('Z', KeyCommand::UNDO))
      Undo();
    else if (!IsTyping() && IsPressedOrRepeated('Y', KeyCommand::REDO))
      Redo();
  }
  if (isControl && (isPressed('S') || isPressed('/'))) StartTask(Save());

  if (!isControl) {
    if (isPressed(Keyboard::F3))
      StartTask(keyboard.IsHeld(Keyboard::SHIFT) ? OnClickedPreviewFromSelected() : OnClickedPreview());
    else if (isPressed(Keyboard::F2) && IsPreviewing())
      TalkScriptManager::Instance()->SkipRest();
    else if (isPressed(Keyboard::ESCAPE) && IsActive && !IsTyping() && _keyAreas->IsInRows() && _script.IsDirty() &&
             !HasJustWritten())
      StartTask(OnClickedQuit());
  }
  if (isPressed(Keyboard::F5)) {
    EndTyping();
    _script.RefreshView();
  }
}

}  // namespace velden
