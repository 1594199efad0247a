// The door to the accessory screens, in the scene "Buildup".
#pragma once
#include "engine/objects/fields.h"
#include "frame/scenes/scene_opening.h"

namespace velden {

// Shows the menu, or by a party's shortcut that tag's equipment. It is over when its object has gone.
class AccessoryEntrance : public Component {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/Accessory";
  void Init(const std::optional<EditorPlace>& tag);  // whose accessories are chosen; none: the menu opens
};

}  // namespace velden
