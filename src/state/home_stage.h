// What the home screen shows and plays, by the schedule.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonHomeBackground;

struct HomeStage {
  static Ref<CommonHomeBackground> ChooseBackground();
  static String BackgroundPath();
  static String MenuMusicNow();
  static bool TakeReviewOccasion();  // true: the player may be asked for a review now, which counts as asked
};

}  // namespace velden
