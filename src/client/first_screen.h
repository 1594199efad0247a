// The smallest screen there is, to be copied: its template, content/scenes/First/FirstScreen.json, lists only its name.
// What it asks for is there all the same, plain and usable; a template grows where looks matter.
#pragma once
#include "engine/objects/fields.h"
#include "engine/ui/input/button.h"

namespace velden {

class FirstScreen : public Component {
 public:
  void FirstFrame() override;

 private:
  void Count();

  Layout<TextElement> _titleText{this, "_titleText"};
  Layout<TextElement> _countText{this, "_countText"};
  Layout<Button> _countButton{this, "_countButton"};
  Optional<Button> _closeButton{this, "_closeButton"};  // none, as long as no template has one
  Setting<std::int32_t> _step{this, "_step", 1};
  int _taps = 0;
};

}  // namespace velden
