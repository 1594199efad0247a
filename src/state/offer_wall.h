// Notices that are shown once.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumOfferWallDisplayLocationType : std::int32_t;
struct OutputOfferWallList_ScheduleClass;

// Formerly in VeldenManager.
struct OfferWall {
  // notices that are shown once
  static constexpr auto SAVE_NAME_OFFER_READ = "offerWallRead.dat";
  static String SAVE_DATA_FOLDER_PATH();
  static void SetupOfferWall();
  static Ref<OutputOfferWallList_ScheduleClass> GetOfferWall(std::int32_t& index,
                                                             EnumOfferWallDisplayLocationType type);
  static void RemoveOfferWall(std::int32_t index);
};

}  // namespace velden
