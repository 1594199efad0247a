#include "state/home_stage.h"

#include "api/home/home.h"
#include "frame/helpers/utility.h"
#include "frame/helpers/window.h"
#include "frame/scenes/scene_names.h"
#include "master/system/resource_images.h"
#include "models/assembly/stage_model_create.h"
#include "state/velden_manager.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {

Ref<OutputHomeBackgroundSchedule_ScheduleClass> HomeStage::UpdateHomeBackGroundScheduleCache() {
  auto* current = VeldenManager::state->MstHomeBgScdlList.Find(
      [](auto& schedule) { return Window{schedule->StartDate, schedule->EndDate}.IsOpen(); });
  return VeldenManager::state->_homeBgScdCache = current ? *current : nullptr;
}

String HomeStage::GetHomeBGName() {
  auto background = VeldenManager::state->_homeBgScdCache
                        ? MasterResourceHomeBackground::Instance().Get(
                              VeldenManager::state->_homeBgScdCache->MasterResourceHomeBackgroundId)
                        : nullptr;
  return background && !background->Path.IsNullOrEmpty() ? background->Path : "hm_001_001_D";
}

String HomeStage::GetCurrentTimeHomeBGM() {
  return VeldenManager::state->_homeBgScdCache ? VeldenManager::state->_homeBgScdCache->BackgroundMusic : "";
}

Task HomeStage::GenerateStageModel() {
  auto stage = StageModelCreate::CreateModel(
      {StageModelCreate::STAGE_MODEL_TYPE::HOME, GetHomeBGName(), ResLifeSpanSetting::RESIDENT});
  while (!stage->IsCompleted()) co_await NextFrame();
  VeldenManager::state->StageObject = stage->ModelObj();
}

bool HomeStage::CheckStoreReview() {
  constexpr std::uint64_t Week = 7 * 24 * 60 * 60;
  if (World::Current().activeScene().name != SceneName::Home) return false;
  auto review = LoadLocal<LocalGachaReviewData>();
  if (!review->isGacha5Get) return false;
  review->isGacha5Get = false;
  std::uint64_t now = Utility::GetServerTimeNow();
  bool isTime = !review->reviewLastTime || now >= review->reviewLastTime + Week;
  if (isTime) review->reviewLastTime = now;
  SaveLocal(review);
  return isTime;
}

}  // namespace velden
