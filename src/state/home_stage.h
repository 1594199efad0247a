// What stands on the home screen, by the schedule.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct OutputHomeBackgroundSchedule_ScheduleClass;

// Formerly in VeldenManager.
struct HomeStage {
  static Ref<OutputHomeBackgroundSchedule_ScheduleClass> ChooseBackground();
  static String BackgroundPath();
  static String MenuMusicNow();
  static bool TakeReviewOccasion();
};

}  // namespace velden
