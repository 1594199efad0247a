#include "tools/editor/pages/tag_edit_tool.h"

#include <algorithm>

#include "engine/ui/input_dispatcher.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/window/key_area.h"

namespace velden {

VELDEN_COMPONENT(ArgumentToolPage, "TalkScriptToolTagEdit")

void ArgumentToolPage::Opened() {
  if (!ScriptEditor::Instance()) return;  // the editor is still being created
  ShowParams();
  gameObject().GetInParents<KeyArea>()->FocusFirst();
}

const char* ArgumentToolPage::Keys() const {
  Ptr<GameObject> focus = InputDispatcher::Selected();
  auto* field = focus ? focus->Get<InputField>() : nullptr;
  return field && field->lineType == InputLineType::MULTI_LINE_NEWLINE
             ? "Enter 改行　Shift+Enter 行へ戻る　Ctrl+Enter 次のセリフ"
             : "Enter 決定　Shift+Enter 行へ戻る　Shift+↑↓ スクロール";
}

void ArgumentToolPage::RunKeys() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  if (!keyboard.IsHeld(Keyboard::SHIFT)) return;
  float seconds = gameObject().world().unscaledDeltaTime, place = _paramView->NormalizedPosition().y;
  if (keyboard.IsHeld(Keyboard::UP)) place += seconds;
  if (keyboard.IsHeld(Keyboard::DOWN)) place -= seconds;
  if (place != _paramView->NormalizedPosition().y)
    _paramView->SetVerticalNormalizedPosition(std::clamp(place, 0.f, 1.f));
}

void ArgumentToolPage::LateUpdate() {
  if (_shownView != ScriptEditor::Instance()->Script().ViewVersion()) ShowParams();
}

// The same tag keeps its controls, so that the focus stays where it is.
void ArgumentToolPage::ShowParams() {
  const EditedScript& script = ScriptEditor::Instance()->Script();
  _shownView = script.ViewVersion();
  const ScriptRow* row = script.selected < 0 ? nullptr : &script.rows()[script.selected];
  const TagPanel* panel = row ? &PanelOf(*row) : nullptr;
  if (row && _shownRow == row->id && _shownPanel == panel) {
    for (auto& param : _params) param->Refresh(*row);
    return;
  }
  GameObject& area = *_paramView->content;
  for (int i = area.ChildCount() - 1; i >= 0; --i) {
    area.Child(i)->SetActive(false);  // so that none of it gets the focus in this frame
    area.Child(i)->Destroy();
  }
  area.transform.anchoredPosition.y = 0;
  _params.clear();
  _shownPanel = panel;
  _shownRow = row ? std::optional(row->id) : std::nullopt;
  std::size_t count = !panel ? 0 : panel->order.empty() ? panel->params.size() : panel->order.size();
  for (std::size_t i = 0; i < count; ++i)
    if (auto* param = ArgumentField::Create(area, *row, panel->order.empty() ? i : panel->order[i]))
      _params.push_back(param);
}

}  // namespace velden
