// The accessories' menu: level up, skill change and sale, and how full the pouch is.
#pragma once
#include "engine/ui/input/button.h"
#include "roster/accessories/parts/pouch_capacity.h"

namespace velden {

class AccessoryMenuScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessoryMenu";
  void Init();

 private:
  Task Visit(Task screen);
  Task ExpandPouch();
  void ShowPouch() const;

  Part<Button> _levelupButton{this, "_levelupButton"}, _skillChangeButton{this, "_skillChangeButton"};
  Part<Button> _sellButton{this, "_sellButton"};
  Part<PouchCapacity> _pouchCapacity{this, "_accessoryPouchCapacityController"};
};

}  // namespace velden
