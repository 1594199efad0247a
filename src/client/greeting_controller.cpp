// The smallest screen there is, to be copied with its template, content/scenes/DesignCheck/Greeting.json.
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"
#include "sound/se.h"

namespace velden {

class GreetingController : public VeldenBaseController {
 public:
  void Initialize() override { OnClick(_okButton, &GreetingController::Greet); }

 private:
  void Greet() {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    _titleText->text = Format("やあ！ ({0}回目)", ++_clicks);
  }

  Layout<TextElement> _titleText{this, "_titleText"};
  Layout<Button> _okButton{this, "_okButton"};
  int _clicks = 0;
};
VELDEN_COMPONENT(GreetingController)

}  // namespace velden
