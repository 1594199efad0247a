#include "tools/editor/window/editor_operation.h"

#include "engine/objects/world.h"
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
  if (category == EDITOR_CATEGORY::EDIT_TOOL_MAIN)
    gameObject().GetInChildren<TalkScriptTagEditToolManager>().front()->OnClickedCurrentToolButton();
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
  if (TalkScriptEditorController::Instance()->KeysAreTaken() || !TalkScriptEditorController::Instance()->IsActive)
    return;
  const Keyboard& keyboard = Input::Frame().keyboard;
  if (keyboard.IsPressed(Keyboard::TAB)) return ChangeActiveEditorCategory();
  auto* tools = gameObject().GetInChildren<TalkScriptTagEditToolManager>().front();
  switch (_active) {
    case EDITOR_CATEGORY::TAG_LIST_VIEW:
      return StepThroughRows(gameObject().world().unscaledDeltaTime);
    case EDITOR_CATEGORY::EDIT_TOOL_LIST:
      if (TalkScriptEditorController::Instance()->IsTyping()) return;
      if (keyboard.IsPressed(Keyboard::RIGHT)) tools->SelectNextTool();
      if (keyboard.IsPressed(Keyboard::LEFT)) tools->SelectPrevTool();
      return;
    case EDITOR_CATEGORY::EDIT_TOOL_MAIN:
      return tools->SelectedToolShortCut();
  }
}

void TalkScriptEditorOperation::StepThroughRows(float seconds) {
  Ptr<TalkScriptEditorController> editor = TalkScriptEditorController::Instance();
  const Keyboard& keyboard = Input::Frame().keyboard;
  _remainingWaitMoveTime = std::max(0.f, _remainingWaitMoveTime - seconds);
  Ptr<GameObject> focus = InputDispatcher::Selected();
  bool isTaken = focus && focus->activeInHierarchy() &&
                 (focus->Get<Toggle>() || focus->Get<Dropdown>());  // these step from control to control
  if (isTaken || editor->IsTyping() || keyboard.IsHeld(Keyboard::CONTROL)) return;
  if (_remainingWaitMoveTime == 0) {
    for (auto [key, step] : {std::pair(Keyboard::UP, -1), std::pair(Keyboard::DOWN, 1)}) {
      if (!keyboard.IsHeld(key)) continue;
      editor->SelectNextTag(step);
      _remainingWaitMoveTime = _cursorWaitMoveTime;
    }
  }
  if (keyboard.IsHeld(Keyboard::RIGHT)) editor->SelectNextTag(10);
  if (keyboard.IsHeld(Keyboard::LEFT)) editor->SelectNextTag(-10);
}

}  // namespace velden
