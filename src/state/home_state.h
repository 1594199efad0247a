// What the title and the home screen show: VeldenManager::state->home->stageObject
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/containers.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"

namespace velden {

class GameObject;
struct MasterHomeBannerNoticeRecord;
struct CommonHomeBackground;
struct CommonAnnouncement;

struct HomeState {
  HomeState();

  List<Ref<MasterHomeBannerNoticeRecord>> homeBanners = Empty;
  bool showsSpecialBanners = true;
  List<Ref<CommonHomeBackground>> backgroundSchedule = Empty;
  Ref<CommonHomeBackground> currentBackground;  // in force when "Home" was last entered
  List<Ref<CommonAnnouncement>> announcements = Empty;
  Ptr<GameObject> stageObject;  // the stage model on show
};

}  // namespace velden
