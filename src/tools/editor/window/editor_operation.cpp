#include "tools/editor/window/editor_operation.h"

#include "engine/objects/world.h"
#include "engine/ui/input/button.h"
#include "engine/ui/touches.h"
#include "tools/editor/pages/edit_tool.h"
#include "tools/editor/talk_script_editor_controller.h"

namespace velden {

VELDEN_COMPONENT(TalkScriptEditorOperation)

void TalkScriptEditorOperation::SelectActiveEditorCategory(EDITOR_CATEGORY category) {
  _active = category;
  Paint();
}

void TalkScriptEditorOperation::Activate(EDITOR_CATEGORY category) {
  SelectActiveEditorCategory(category);
  InputDispatcher::Select(nullptr);
  if (category == EDITOR_CATEGORY::EDIT_TOOL_MAIN) _toolBar->OnClickedCurrentToolButton();
  if (category == EDITOR_CATEGORY::TAG_LIST_VIEW) TalkScriptEditorController::Instance()->ShowSelected();
}

void TalkScriptEditorOperation::Setup(Color active, Color inactive) {
  _categoryActiveColor = active;
  _categoryInactiveColor = inactive;
  Paint();
}

void TalkScriptEditorOperation::Paint() {
  int place = 0;
  for (Image* mark : {&*_tagListMark, &*_toolListMark, &*_toolMainMark})
    mark->color = place++ == int(_active) ? _categoryActiveColor : _categoryInactiveColor;
}

void TalkScriptEditorOperation::Update() {
  Ptr<TalkScriptEditorController> editor = TalkScriptEditorController::Instance();
  if (editor->KeysAreTaken() || !editor->IsActive) return;
  const Keyboard& keyboard = Input::Frame().keyboard;
  if (keyboard.IsPressed(Keyboard::TAB)) return ChangeActiveEditorCategory();
  switch (_withKeys) {
    case EDITOR_CATEGORY::TAG_LIST_VIEW:
      if (keyboard.IsPressedWith(Keyboard::CONTROL, Keyboard::LEFT) && !editor->IsTyping()) return _palette->Focus();
      if (!_palette->HasFocus()) return StepThroughRows(gameObject().world().unscaledDeltaTime);
      if (keyboard.IsPressed(Keyboard::RIGHT)) return InputDispatcher::Select(nullptr);
      return _palette->Walk();
    case EDITOR_CATEGORY::EDIT_TOOL_LIST:
      if (editor->IsTyping()) return;
      if (keyboard.IsPressed(Keyboard::RIGHT)) _toolBar->SelectNextTool();
      if (keyboard.IsPressed(Keyboard::LEFT)) _toolBar->SelectPrevTool();
      return InputDispatcher::Select(nullptr);  // a page's field would keep the next arrow
    case EDITOR_CATEGORY::EDIT_TOOL_MAIN:
      _toolBar->SelectedToolShortCut();
      return _page->Walk(_toolBar->ToolType != TalkScriptTagEditToolManager::TOOL_TYPE::SOUND);
  }
}

void TalkScriptEditorOperation::StepThroughRows(float seconds) {
  Ptr<TalkScriptEditorController> editor = TalkScriptEditorController::Instance();
  const Keyboard& keyboard = Input::Frame().keyboard;
  _remainingWaitMoveTime = std::max(0.f, _remainingWaitMoveTime - seconds);
  bool isControl = keyboard.IsHeld(Keyboard::CONTROL), moves = isControl && keyboard.IsHeld(Keyboard::SHIFT);
  if (editor->IsTyping() || (isControl && !moves)) return;
  if (keyboard.IsPressed(Keyboard::ENTER))
    return _toolBar->OnClickedButton(TalkScriptTagEditToolManager::TOOL_TYPE::EDIT_TAG);  // to its first field
  bool isDue = _remainingWaitMoveTime == 0;
  for (auto [key, step] : {std::pair(Keyboard::UP, -1), std::pair(Keyboard::DOWN, 1)}) {
    if (!keyboard.IsPressed(key) && !(isDue && keyboard.IsHeld(key))) continue;
    moves ? editor->MoveSelected(step) : editor->SelectNextRow(step);
    _remainingWaitMoveTime = _cursorWaitMoveTime;
  }
  if (moves) return;
  if (IsStruck(Keyboard::RIGHT, KeyCode::RIGHT)) editor->SelectNextRow(10);
  if (IsStruck(Keyboard::LEFT, KeyCode::LEFT)) editor->SelectNextRow(-10);
}

void TalkScriptEditorOperation::LateUpdate() {
  bool isInPage = _page->HasFocus() && !InputDispatcher::Selected()->Get<Button>();
  _withKeys = isInPage ? EDITOR_CATEGORY::EDIT_TOOL_MAIN : _active;
  std::string keys;
  switch (_withKeys) {
    case EDITOR_CATEGORY::TAG_LIST_VIEW:
      keys = _palette->HasFocus() ? "↑↓ 選択　Enter 追加　→ 行へ戻る"
                                  : "↑↓ 行の選択　←→ 10行ずつ　Enter 編集　Ctrl+Shift+↑↓・番号のドラッグ 行の移動　"
                                    "Ctrl+← タグの追加";
      break;
    case EDITOR_CATEGORY::EDIT_TOOL_LIST:
      keys = "←→ ページの切り替え";
      break;
    case EDITOR_CATEGORY::EDIT_TOOL_MAIN:
      keys = "↑↓ 項目　" + std::string(_toolBar->OpenPage().Keys());
      break;
  }
  keys += "　Tab 次のエリア";
  keys += TalkScriptEditorController::Instance()->preferences.useShortCut
              ? "\nCtrl+ C コピー　X 切り取り　V 貼り付け　Z 戻す　Y やり直す　S 保存　H 絞込　Q 全検索　｜　Delete "
                "削除　F3 再生　｜　"
                "テキストで Ctrl+ F1 コピー　F2 貼り付け　F3 台本をタグに"
              : "\nコピー、保存、再生などのキーは「設定」の「ショートカットキーを使う」で使えます";
  if (_keysText->text.value != keys) _keysText->text = keys;
}

}  // namespace velden
