// The arrow keys in an open list: they move its value, Enter takes it, and Escape puts the old one back.
#include <optional>

#include "engine/objects/templates.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {

class DropdownKeys : public Component {
 public:
  void Update() override {
    auto& dropdown = *Get<Dropdown>();
    if (!dropdown.IsShown()) return TellChoice(dropdown);
    if (!_before) _before = dropdown.Value();
    const Keyboard& keyboard = Input::ThisFrame().keyboard;
    int step = keyboard.IsPressed(Keyboard::DOWN) - keyboard.IsPressed(Keyboard::UP);
    if (step) dropdown.SetValueWithoutNotify(dropdown.Value() + step);
    if (keyboard.IsPressed(Keyboard::ESCAPE)) dropdown.SetValueWithoutNotify(*_before);
    // Not in the frame in which Enter has opened it.
    bool isAnswered = keyboard.IsPressed(Keyboard::ESCAPE) || keyboard.IsPressed(Keyboard::ENTER);
    if (std::exchange(_isOpen, true) && isAnswered) dropdown.Hide();
  }

 private:
  void TellChoice(Dropdown& dropdown) {
    _isOpen = false;
    if (!_before) return;
    if (*std::exchange(_before, std::nullopt) != dropdown.Value()) dropdown.onValueChanged.Invoke(dropdown.Value());
  }
  std::optional<int> _before;
  bool _isOpen = false;
};
VELDEN_COMPONENT(DropdownKeys, "TalkScriptDropDownController")

}  // namespace velden
