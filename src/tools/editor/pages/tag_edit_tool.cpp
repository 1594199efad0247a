#include "tools/editor/pages/tag_edit_tool.h"

#include <algorithm>

#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/touches.h"
#include "tools/editor/talk_script_editor_controller.h"

namespace velden {

VELDEN_COMPONENT(TalkScriptToolTagEdit)

std::vector<Selectable*> TalkScriptToolTagEdit::Controls() const {
  std::vector<Selectable*> controls = _paramView->content->GetInChildren<Selectable>();
  std::erase_if(controls, [](Selectable* control) {
    return !dynamic_cast<InputField*>(control) && !dynamic_cast<Dropdown*>(control) && !dynamic_cast<Toggle*>(control);
  });
  return controls;
}

void TalkScriptToolTagEdit::SelectTopSelectedObject() {
  if (auto controls = Controls(); !controls.empty()) InputDispatcher::Select(&controls.front()->gameObject());
}

// Up and down go from control to control and around; a text of several lines and an open list keep them.
void TalkScriptToolTagEdit::Update() {
  const Keyboard& keyboard = Input::Frame().keyboard;
  Ptr<GameObject> focus = InputDispatcher::Selected();
  if (!focus || TalkScriptEditorController::Instance()->KeysAreTaken()) return;
  auto controls = Controls();
  auto at = std::ranges::find(controls, &*focus, [](Selectable* control) { return &control->gameObject(); });
  if (at == controls.end()) return;
  auto* field = dynamic_cast<InputField*>(*at);
  if (!field && (keyboard.IsPressed(Keyboard::ENTER) || keyboard.IsPressed(' '))) {
    if (auto* toggle = dynamic_cast<Toggle*>(*at)) toggle->SetIsOn(!toggle->IsOn());
    if (auto* dropdown = dynamic_cast<Dropdown*>(*at)) dropdown->Show();
    return;
  }
  if (keyboard.IsHeld(Keyboard::SHIFT) || (field && field->lineType != InputLineType::SINGLE_LINE)) return;
  auto count = std::ssize(controls), place = at - controls.begin();
  if (keyboard.IsPressed(Keyboard::UP)) place += count - 1;
  if (keyboard.IsPressed(Keyboard::DOWN)) place += 1;
  if (place % count != at - controls.begin()) InputDispatcher::Select(&controls[place % count]->gameObject());
}

void TalkScriptToolTagEdit::UseShortCutKey() {
  const Keyboard& keyboard = Input::Frame().keyboard;
  if (!keyboard.IsHeld(Keyboard::SHIFT)) return;
  float seconds = gameObject().world().unscaledDeltaTime, place = _paramView->NormalizedPosition().y;
  if (keyboard.IsHeld(Keyboard::UP)) place += seconds;
  if (keyboard.IsHeld(Keyboard::DOWN)) place -= seconds;
  if (place != _paramView->NormalizedPosition().y)
    _paramView->SetVerticalNormalizedPosition(std::clamp(place, 0.f, 1.f));
}

void TalkScriptToolTagEdit::LateUpdate() {
  if (_shownLooks != TalkScriptEditorController::Instance()->Script().Looks()) ShowParams();
}

// The same tag keeps its controls, so that the focus stays where it is.
void TalkScriptToolTagEdit::ShowParams() {
  const EditedScript& script = TalkScriptEditorController::Instance()->Script();
  _shownLooks = script.Looks();
  const ScriptRow* row = script.selected < 0 ? nullptr : &script.rows()[script.selected];
  const TagPanel* panel = row ? &PanelOf(*row) : nullptr;
  if (row && _shownRow == row->id && _shownPanel == panel) {
    for (auto& param : _params) param->Refresh(*row);
    return;
  }
  GameObject& area = *_paramView->content;
  for (int i = area.ChildCount() - 1; i >= 0; --i) area.Child(i)->Destroy();
  area.transform.anchoredPosition.y = 0;
  _params.clear();
  _shownPanel = panel;
  _shownRow = row ? std::optional(row->id) : std::nullopt;
  std::size_t count = !panel ? 0 : panel->order.empty() ? panel->params.size() : panel->order.size();
  for (std::size_t i = 0; i < count; ++i)
    if (auto* param = TalkScriptEditorTagParam::Create(area, *row, panel->order.empty() ? i : panel->order[i]))
      _params.push_back(param);
}

}  // namespace velden
