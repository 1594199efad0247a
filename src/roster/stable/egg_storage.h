// The screen that fills one slot of a rider's stock: with an egg that hatches, or with a tavrin from the stable. Open
// it as a SubScreen, and set its inputs before its first frame.
#pragma once
#include "frame/screens/controller.h"
#include "roster/roster.h"

namespace velden {

// TODO: the screen itself.
class PartyEggTavrinStorageController : public VeldenBaseController {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyEggTavrinStorage";

  std::int32_t SortingOrder = -1;  // its canvas lies one above this; -1: as its template says
  std::uint32_t PartySetNo = 0, TagOrder = 0;
  Ref<RiderInfo> SelectedRiderInfo;
  std::uint32_t SelectedSlotNo = 0;
  String TowerId = "";
  Action<bool, bool> OnDestroyAction;  // as it destroys itself: the slot was filled; by an egg
};

}  // namespace velden
