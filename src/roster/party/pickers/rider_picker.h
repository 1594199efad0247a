// The screen on which the player picks a rider, and from which he goes on to a tavrin or to the rider's build-up. It is
// over when its object has gone.
#pragma once
#include "frame/screens/controller.h"

namespace velden {

// TODO: the screen itself.
class PartyRiderListController : public VeldenBaseController {
 public:
  enum class SelectMode {
    PARTY_EDIT,
    BUILDUP_BREED,
    BUILDUP_TRUST,
    BUILDUP_TRUE_LIMIT_BREAK,
    BUILDUP_POTENTIAL,
    TAG_SELECT_GENERAL,
    TAG_SELECT_HOME
  };
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyRiderList";

  // Before its first frame.
  SelectMode Mode = SelectMode::PARTY_EDIT;
  std::int32_t SortingOrder = -1;  // its canvas lies one above this; -1: as its template says
  String RiderIdDirect = "なし";   // chosen at once
  bool IsShortCut = false;
  Action<bool> OnDestroyAction;  // true: a choice was carried out

  bool IsSetup = false;
};

}  // namespace velden
