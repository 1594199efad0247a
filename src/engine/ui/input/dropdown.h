// One choice of several, shown as a list while it is open.
#pragma once
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/text_element.h"

namespace velden {

class Dropdown : public Selectable, public PointerClickHandler {
 public:
  OwnPart<TextElement> captionText{this, "captionText", &MakeCaption};
  Setting<float> rowHeight{this, "rowHeight", 96};  // of the open list
  Setting<String> row{this, "row", ""};             // the template for the list's buttons; empty: plain buttons
  Event<int> onValueChanged;                        // also when code changes it

  const Array<String>& Options() const { return _options; }
  void SetOptions(Array<String> options);  // the selected index stays
  int Value() const { return _value; }
  void SetValue(int value) { Set(value, /*notifies=*/true); }  // clamped to the options; ignored while there are none
  void SetValueWithoutNotify(int value) { Set(value, /*notifies=*/false); }

  void Show();
  void Hide();
  bool IsShown() const { return bool(_list); }
  ScrollRect* List() const { return _list.get(); }  // null while it is closed; its rows are called "Item 0: text"

  void OnPointerClick(PointerEvent& eventData) override;
  void Created() override;
  void Disabled() override;

 private:
  static TextElement* MakeCaption(GameObject& control);
  void Set(int value, bool notifies);
  void ShowCaption();
  void ShowChosen();  // scrolls the open list to it
  Setting<Array<String>> _options{this, "options", Array<String>::Empty()};
  Setting<std::int32_t> _value{this, "value", 0};
  Ptr<ScrollRect> _list;
  Ptr<GameObject> _cover;  // a touch beside the list closes it
};

}  // namespace velden
