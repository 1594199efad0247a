// What the title and the home screen show: VeldenManager::state->home->StageObject
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/containers.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"

namespace velden {

class GameObject;
struct MasterHomeBannerNoticeRecord;
struct OutputHomeBackgroundSchedule_ScheduleClass;
struct OutputOfferWallList_ScheduleClass;

struct HomeState {
  HomeState();

  List<Ref<MasterHomeBannerNoticeRecord>> homeBanners = Empty;
  bool ShowsSpecialBanners = true;
  List<Ref<OutputHomeBackgroundSchedule_ScheduleClass>> backgroundSchedule = Empty;
  Ref<OutputHomeBackgroundSchedule_ScheduleClass> currentBackground;  // in force when "Home" was last entered
  List<Ref<OutputOfferWallList_ScheduleClass>> offers = Empty;
  Ptr<GameObject> StageObject;  // the stage model on show
};

}  // namespace velden
