#include "tools/editor/window/editor_key_areas.h"

#include "engine/objects/world.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input_dispatcher.h"
#include "tools/editor/pages/tool_page.h"
#include "tools/editor/pasted_text.h"
#include "tools/editor/script_editor.h"

namespace velden {

VELDEN_COMPONENT(EditorKeyAreas, "TalkScriptEditorOperation")

void EditorKeyAreas::MarkArea(EditorArea area) {
  _markedArea = area;
  Paint();
}

void EditorKeyAreas::Activate(EditorArea area) {
  MarkArea(area);
  InputDispatcher::Select(nullptr);
  if (area == EditorArea::PAGE) _toolBar->ReopenPage();
  if (area == EditorArea::ROWS) ScriptEditor::Instance()->ShowSelected();
}

void EditorKeyAreas::SetColors(Color active, Color inactive) {
  _activeColor = active;
  _inactiveColor = inactive;
  Paint();
}

void EditorKeyAreas::Paint() {
  int place = 0;
  for (Image* mark : {&*_rowsMark, &*_toolBarMark, &*_pageMark})
    mark->color = place++ == int(_markedArea) ? _activeColor : _inactiveColor;
}

bool EditorKeyAreas::TakesPaste(const String& text) {
  if (!IsForRows(text)) return false;
  InputDispatcher::Select(nullptr);
  ScriptEditor::Instance()->PasteRows();
  return true;
}

void EditorKeyAreas::Update() {
  Ptr<ScriptEditor> editor = ScriptEditor::Instance();
  if (editor->AreKeysTaken() || !editor->IsActive) return;
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  if (keyboard.IsPressed(Keyboard::TAB)) return GoToNextArea();
  if (keyboard.IsPressedWith(Keyboard::CONTROL, Keyboard::ENTER)) return editor->AddNextSpeech();
  bool isInArguments = _toolBar->ToolType == ToolPages::TOOL_TYPE::ARGUMENTS;
  bool isBack = keyboard.IsPressed(Keyboard::ESCAPE) ||
                (isInArguments && keyboard.IsPressedWith(Keyboard::SHIFT, Keyboard::ENTER));
  if (isBack && !_isInRows && !editor->IsTyping()) return Activate(EditorArea::ROWS);
  switch (_areaWithKeys) {
    case EditorArea::ROWS:
      if (keyboard.IsPressedWith(Keyboard::CONTROL, Keyboard::LEFT) && !editor->IsTyping()) return _palette->Focus();
      if (!_palette->HasFocus()) return StepThroughRows(gameObject().world().unscaledDeltaTime);
      if (keyboard.IsPressed(Keyboard::RIGHT)) return InputDispatcher::Select(nullptr);
      return _palette->FollowKeys();
    case EditorArea::TOOL_BAR:
      if (editor->IsTyping()) return;
      if (keyboard.IsPressed(Keyboard::RIGHT)) _toolBar->OpenNextPage();
      if (keyboard.IsPressed(Keyboard::LEFT)) _toolBar->OpenPreviousPage();
      return InputDispatcher::Select(nullptr);  // a page's field would keep the next arrow
    case EditorArea::PAGE:
      _toolBar->RunPageKeys();
      return _page->FollowKeys(_toolBar->ToolType != ToolPages::TOOL_TYPE::SOUND);
  }
}

void EditorKeyAreas::StepThroughRows(float seconds) {
  Ptr<ScriptEditor> editor = ScriptEditor::Instance();
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  _secondsToNextStep = std::max(0.f, _secondsToNextStep - seconds);
  bool isControl = keyboard.IsHeld(Keyboard::CONTROL), moves = isControl && keyboard.IsHeld(Keyboard::SHIFT);
  if (editor->IsTyping() || (isControl && !moves)) return;
  if (keyboard.IsPressed(Keyboard::ENTER))
    return _toolBar->OnClickedButton(ToolPages::TOOL_TYPE::ARGUMENTS);  // to its first field
  bool isDue = _secondsToNextStep == 0;
  for (auto [key, step] : {std::pair(Keyboard::UP, -1), std::pair(Keyboard::DOWN, 1)}) {
    if (!keyboard.IsPressed(key) && !(isDue && keyboard.IsHeld(key))) continue;
    if (moves)
      editor->MoveSelected(step);
    else if (keyboard.IsHeld(Keyboard::SHIFT))
      editor->MarkNextRow(step);
    else
      editor->SelectNextRow(step);
    _secondsToNextStep = _cursorWaitMoveTime;
  }
  if (moves) return;
  if (IsPressedOrRepeated(Keyboard::RIGHT, KeyCommand::RIGHT)) editor->SelectNextRow(10);
  if (IsPressedOrRepeated(Keyboard::LEFT, KeyCommand::LEFT)) editor->SelectNextRow(-10);
}

void EditorKeyAreas::LateUpdate() {
  bool isInPage = _page->HasFocus() && (_page->IsReachedByKeys() || !InputDispatcher::Selected()->Get<Button>());
  _areaWithKeys = isInPage ? EditorArea::PAGE : _markedArea;
  _isInRows = _areaWithKeys == EditorArea::ROWS && !_palette->HasFocus();
  std::string keys;
  switch (_areaWithKeys) {
    case EditorArea::ROWS:
      keys = _palette->HasFocus() ? "↑↓ 選択　Enter 追加　→ 行へ戻る"
                                  : "↑↓ 行の選択　Shift+↑↓ まとめて選択　←→ 10行ずつ　Enter 編集　"
                                    "Ctrl+Shift+↑↓・番号のドラッグ 行の移動　Ctrl+Enter 次のセリフ　Ctrl+← タグの追加";
      break;
    case EditorArea::TOOL_BAR:
      keys = "←→ ページの切り替え";
      break;
    case EditorArea::PAGE:
      keys = "↑↓ 項目　" + std::string(_toolBar->OpenPage().Keys());
      break;
  }
  keys += "　Tab 次のエリア";
  keys +=
      ScriptEditor::Instance()->preferences.useShortCut
          ? "\nCtrl+ C コピー　X 切り取り　V 貼り付け（ほかのアプリの台本も）　A 全選択　Z 戻す　Y やり直す　S 保存　"
            "H 絞込　Q 全台本を検索　｜　Delete 削除　F3 再生　Shift+F3 この行から再生"
          : "\nコピー、保存、再生などのキーは「設定」の「ショートカットキーを使う」で使えます";
  if (_keysText->text.value != keys) _keysText->text = keys;
}

}  // namespace velden
