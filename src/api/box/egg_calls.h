// The records of the calls that hatch an egg.
#pragma once
#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxTavrinsOfRider;

struct InputBoxEggHatch {
  static constexpr auto Endpoint = "box/egg/hatch";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  std::uint32_t StockSlotNo{};
  std::uint32_t Location{};  // HatchingPlace
};
struct OutputBoxEggHatch {
  Ref<CommonBoxTavrinsOfRider> Stock;
};

struct InputTutorialBoxEggHatch {
  static constexpr auto Endpoint = "tutorial/box/egg/hatch";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  std::uint32_t StockSlotNo{};
  std::uint32_t Location{};  // HatchingPlace
};
struct OutputTutorialBoxEggHatch {
  Ref<CommonBoxTavrinsOfRider> Stock;
  std::uint32_t TutorialStep{};
};

}  // namespace velden
