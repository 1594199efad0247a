#include "tools/editor/window/editor_dialog.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/touches.h"
#include "tools/editor/talk_script_editor_controller.h"

namespace velden {

VELDEN_COMPONENT(EditorDialog)

namespace {

constinit Global<Ptr<EditorDialog>> openDialog;

Ptr<EditorDialog> Open(const String& text, const DialogButtons& buttons) {
  if (*openDialog) (*openDialog)->gameObject().Destroy();
  auto* dialog = Templates::Create<EditorDialog>("UI/Developer/Editor/Dialog",
                                                 &TalkScriptEditorController::Instance()->gameObject());
  dialog->_text->text = text;
  dialog->_yes->label->text = buttons.yes;
  dialog->_no->label->text = buttons.no;
  dialog->_no->gameObject().SetActive(!buttons.no.IsNullOrEmpty());
  dialog->_input->gameObject().SetActive(false);
  dialog->Choose(!buttons.losesWork);
  *openDialog = dialog;
  return dialog;
}

}  // namespace

bool EditorDialog::IsOpen() { return bool(*openDialog); }

void EditorDialog::Created() {
  OnClick(_yes, [this] { *answer = true; });
  OnClick(_no, [this] { *answer = false; });
}

void EditorDialog::Destroyed() {
  if (!*answer) *answer = false;
}

void EditorDialog::Update() {
  const Keyboard& keyboard = Input::Frame().keyboard;
  bool hasChoice = _no->gameObject().activeSelf() && !_input->gameObject().activeSelf();
  if (hasChoice && (keyboard.IsPressed(Keyboard::LEFT) || keyboard.IsPressed(Keyboard::RIGHT))) Choose(!_isYesChosen);
  if (keyboard.IsPressed(Keyboard::ENTER)) *answer = _isYesChosen;
  if (keyboard.IsPressed(Keyboard::ESCAPE)) *answer = false;
}

void EditorDialog::Choose(bool yes) {
  constexpr Color Chosen{1, 0.88f, 0.5f, 1}, Other{1, 1, 1, 1};
  _isYesChosen = yes;
  _yes->Get<Image>()->color = yes ? Chosen : Other;
  _no->Get<Image>()->color = yes ? Other : Chosen;
}

Task TellInEditor(String text) { [[maybe_unused]] bool isRead = co_await AskInEditor(text, {}); }

TaskOf<bool> AskInEditor(String text, DialogButtons buttons) {
  Ptr<EditorDialog> dialog = Open(text, buttons);
  auto answer = dialog->answer;
  while (!answer->has_value()) co_await NextFrame();
  if (dialog) dialog->gameObject().Destroy();
  co_return **answer;
}

TaskOf<String> AskForName(String text, String name, DialogButtons buttons) {
  Ptr<EditorDialog> dialog = Open(text, buttons);
  dialog->_input->gameObject().SetActive(true);
  dialog->_input->SetText(name);
  dialog->_input->ActivateInputField();
  dialog->_input->SelectAll();
  auto answer = dialog->answer;
  while (!answer->has_value()) co_await NextFrame();
  String typed = dialog && **answer ? dialog->_input->Text() : String();
  if (dialog) dialog->gameObject().Destroy();
  co_return typed;
}

}  // namespace velden
