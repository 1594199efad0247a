// The smallest screen there is, to be copied. Its template, content/scenes/DesignCheck/Greeting.json, lists only its
// name: the texts and buttons that it asks for are there all the same, plain and usable.
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"

namespace velden {

class GreetingController : public VeldenBaseController {
 public:
  void Initialize() override {
    _titleText->text = "はじめの画面";
    _okButton->onClick.Add(Guard(this, [this] { OnOkClicked(); }));
  }

 private:
  void OnOkClicked() { _titleText->text = Format("やあ！ ({0}回目)", ++_clicks); }

  Layout<TextElement> _titleText{this, "_titleText"};
  Layout<Button> _okButton{this, "_okButton"};
  int _clicks = 0;
};
VELDEN_COMPONENT(GreetingController)

}  // namespace velden
