#include "state/home_stage.h"

#include "api/home/home.h"
#include "basics/game_day.h"
#include "basics/scene_names.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "master/system/resource_images.h"
#include "state/home_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {

Ref<CommonHomeBackground> HomeStage::ChooseBackground() {
  auto* current = VeldenManager::state->home->backgroundSchedule.Find(
      [](auto& schedule) { return TimeWindow{schedule->StartDate, schedule->EndDate}.IsOpen(); });
  return VeldenManager::state->home->currentBackground = current ? *current : nullptr;
}

String HomeStage::BackgroundPath() {
  auto background = VeldenManager::state->home->currentBackground
                        ? MasterResourceHomeBackground::Instance().Get(
                              VeldenManager::state->home->currentBackground->MasterResourceHomeBackgroundId)
                        : nullptr;
  return background && !background->Path.IsNullOrEmpty() ? background->Path : "hm_001_001_D";
}

String HomeStage::MenuMusicNow() {
  return VeldenManager::state->home->currentBackground ? VeldenManager::state->home->currentBackground->BackgroundMusic
                                                       : "";
}

bool HomeStage::TakeReviewOccasion() {
  constexpr std::uint64_t Week = 7 * SecondsOfADay;
  if (World::Current().activeScene().name != SceneName::Home) return false;
  auto review = LoadLocal<LocalGachaReviewData>();
  if (!review->hasDrawnFiveStars) return false;
  review->hasDrawnFiveStars = false;
  std::uint64_t now = Utility::GetServerTimeNow();
  bool isTime = !review->lastAskedAt || now >= review->lastAskedAt + Week;
  if (isTime) review->lastAskedAt = now;
  SaveLocal(review);
  return isTime;
}

}  // namespace velden
