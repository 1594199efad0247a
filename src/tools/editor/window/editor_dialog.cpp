#include "tools/editor/window/editor_dialog.h"

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/input_dispatcher.h"
#include "tools/editor/script_editor.h"

namespace velden {

VELDEN_COMPONENT(EditorDialog)

namespace {

constinit Global<Ptr<EditorDialog>> openDialog;

// Buttons without a text are hidden.
Ptr<EditorDialog> Open(const String& text, const DialogButtons& buttons) {
  if (*openDialog) (*openDialog)->gameObject().Destroy();
  auto* dialog = Templates::Create<EditorDialog>("UI/Developer/Editor/Dialog", &ScriptEditor::Instance()->gameObject());
  dialog->_text->text = text;
  for (auto [button, label] :
       {std::pair(&dialog->_yes, &buttons.yes), {&dialog->_no, &buttons.no}, {&dialog->_save, &buttons.save}}) {
    (*button)->label->text = *label;
    (*button)->gameObject().SetActive(!label->IsNullOrEmpty());
  }
  dialog->_input->gameObject().SetActive(false);
  dialog->Choose(buttons.losesWork ? DialogAnswer::NO : DialogAnswer::YES);
  *openDialog = dialog;
  return dialog;
}

}  // namespace

bool EditorDialog::IsOpen() { return bool(*openDialog); }

void EditorDialog::Created() {
  for (DialogAnswer each : {DialogAnswer::NO, DialogAnswer::SAVE, DialogAnswer::YES})
    OnClick(&ButtonOf(each), [this, each] { *answer = each; });
}

void EditorDialog::Destroyed() {
  if (!*answer) *answer = DialogAnswer::NO;
}

Button& EditorDialog::ButtonOf(DialogAnswer which) {
  return which == DialogAnswer::NO ? *_no : which == DialogAnswer::SAVE ? *_save : *_yes;
}

void EditorDialog::Update() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  constexpr int Answers = int(DialogAnswer::YES) + 1;
  int step = keyboard.IsPressed(Keyboard::RIGHT) - keyboard.IsPressed(Keyboard::LEFT), next = int(_chosen);
  if (step != 0 && !_input->gameObject().activeSelf()) {
    do next = (next + step + Answers) % Answers;
    while (!ButtonOf(DialogAnswer(next)).gameObject().activeSelf());
    Choose(DialogAnswer(next));
  }
  if (keyboard.IsPressed(Keyboard::ENTER)) *answer = _chosen;
  if (keyboard.IsPressed(Keyboard::ESCAPE)) *answer = DialogAnswer::NO;
}

void EditorDialog::Choose(DialogAnswer chosen) {
  constexpr Color Chosen{1, 0.88f, 0.5f, 1}, Other{1, 1, 1, 1};
  _chosen = chosen;
  for (DialogAnswer each : {DialogAnswer::NO, DialogAnswer::SAVE, DialogAnswer::YES})
    ButtonOf(each).Get<Image>()->color = each == chosen ? Chosen : Other;
}

Task TellInEditor(String text) { [[maybe_unused]] bool isRead = co_await AskInEditor(text, {}); }

TaskOf<bool> AskInEditor(String text, DialogButtons buttons) {
  co_return co_await AskWhetherToSave(text, buttons) == DialogAnswer::YES;
}

TaskOf<DialogAnswer> AskWhetherToSave(String text, DialogButtons buttons) {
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
  String typed = dialog && **answer == DialogAnswer::YES ? dialog->_input->Text() : String();
  if (dialog) dialog->gameObject().Destroy();
  co_return typed;
}

}  // namespace velden
