// The base of modals in which the player types a name or a comment for their opener:
//
//   String name = co_await modal.Result();  // null: he has left it
#pragma once
#include "engine/ui/input/input_field.h"
#include "frame/screens/modal.h"

namespace velden {

// Its `_inputField` takes no emoji and no pictorial symbols; `_changeButton` can be pressed unless the text is blank.
class TextEntryModal : public ModalWindow {
 public:
  Ref<String> result = New<String>();
  static char32_t ValidateInput(char32_t character);  // 0: refused
  static String WithoutMarkup(const String& text);    // without the tags for bold, italics and quads

  void Initialize() override;
  void UpdateFrame() override;

 protected:
  struct Rules {
    int maxLength;               // UTF-16 units
    bool removesMarkup = false;  // and the blanks before and after the text, as from names
  };
  explicit TextEntryModal(Rules rules) : _rules(rules) {}
  String EnteredText() const;  // cut to its limit

  void OpenForChange(const String& text);  // the change button closes it

  Part<InputField> _inputField{this, "_inputField"};
  Part<Button> _changeButton{this, "_changeButton"};

 private:
  void OnEndEdit();
  void CloseByButton() override;
  Rules _rules;
};

}  // namespace velden
