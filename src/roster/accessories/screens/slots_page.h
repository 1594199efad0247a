// The accessory slots of one tag: a page of the equipment screen.
#pragma once
#include "engine/objects/templates.h"
#include "state/roster/accessory_data.h"

namespace velden {

enum class EnumAccessoryCategory : std::int32_t;

class AccessorySlotsPage : public Component {
 public:
  struct SlotView {
    AccessoryEntry entry;
    EnumAccessoryCategory category{};
    bool showsPlus = false;  // the servers list it as empty
    bool isLocked = false;
    std::uint32_t unlockLevel = 0;
  };

  // Given by slot number; shown by category, the free slots last.
  void SetSlots(std::vector<SlotView> slots);

 private:
  std::vector<Ptr<GameObject>> _slots;
  Template<GameObject> _slotTemplate{this, "_slotPrefab", "UI/Accessory/Prefab/AccessorySlot"};
};

}  // namespace velden
