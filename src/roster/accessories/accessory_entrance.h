// The door to the accessory screens, in the scene "Buildup".
#pragma once
#include "engine/objects/fields.h"
#include "frame/scenes/scene_opening.h"

namespace velden {

// Shows the menu or, from a party's shortcut, the equipment of that tag. It has ended when its object is gone.
class AccessoryEntrance : public Component {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/Accessory";
  void Init(const std::optional<EditorPlace>& tag);  // the tag to equip; without one, the menu opens
};

}  // namespace velden
