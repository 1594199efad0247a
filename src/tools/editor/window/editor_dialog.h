// The editor's questions and messages. One is open at a time, over all that the editor shows.
//
//   if (!co_await AskInEditor("保存していないデータは失われます。", {.yes = "開く", .no = "キャンセル"})) co_return;
#pragma once
#include <optional>

#include "engine/objects/task.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/text_element.h"
#include "frame/screens/screen_controller.h"

namespace velden {

enum class DialogAnswer : std::uint8_t { NO, SAVE, YES };  // in the buttons' order

class EditorDialog : public Component {
 public:
  static bool IsOpen();
  void Created() override;
  void Destroyed() override;
  void Update() override;  // Left and Right choose an answer, Enter gives it; Escape answers no
  void Choose(DialogAnswer chosen);

  Part<TextElement> _text{this, "_text"};
  Part<InputField> _input{this, "_input"};
  Part<Button> _no{this, "_no"}, _save{this, "_save"}, _yes{this, "_yes"};
  Ref<std::optional<DialogAnswer>> answer = New<std::optional<DialogAnswer>>();

 private:
  Button& ButtonOf(DialogAnswer which);
  DialogAnswer _chosen{};
};

struct DialogButtons {
  String yes = "OK", no = "";  // without "no" there is one button
  bool losesWork = false;      // then "no" is chosen at first
  String save = "";            // a third button, for questions before work is lost
};
Task TellInEditor(String text);
TaskOf<bool> AskInEditor(String text, DialogButtons buttons);
TaskOf<DialogAnswer> AskWhetherToSave(String text, DialogButtons buttons);
// Null: cancelled.
TaskOf<String> AskForName(String text, String name, DialogButtons buttons);

}  // namespace velden
