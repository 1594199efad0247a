#include "boot/resolution_chooser.h"

#include "boot/frame_rate_meter.h"
#include "engine/app/hurry.h"
#include "engine/platform/platform.h"
#include "frame/platform/eco_performance_manager.h"
#include "master/battle/motions.h"
#include "master/loading.h"
#include "master/riders/riders.h"
#include "models/assembly/rider_model_factory.h"
#include "models/sound/audio_timeline_player.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ResolutionChooser)

namespace {

constexpr auto MeasuredRider = "rider_kuro";
constexpr auto MeasuredSkill = "Rider/Rider_Common/com/data/timeline/waza/swo/1000/tl_pl_com_waza_swo_1000";

}  // namespace

Task ResolutionChooser::MeasureAndChoose() {
  if (MasterRider::Instance().Count() == 0) co_await MasterLoading::LoadTable(MasterRider::TableName);
  if (MasterRiderResource::Instance().Count() == 0) co_await MasterLoading::LoadTable(MasterRiderResource::TableName);

  if (co_await CreateSkills()) {
    double frameRate = co_await MeasureFrameRate();
    ChooseFor(static_cast<float>(frameRate));
    LogChoice(static_cast<std::uint32_t>(frameRate));
  } else {
    Log::Error("the device can't be measured: its rider or the skill is missing");
  }

  for (const Ptr<StagedAction>& skill : std::exchange(_skills, {})) skill->DestroyTimeline(true);
  MasterRider::Instance().Release();
  MasterRiderResource::Instance().Release();
}

TaskOf<bool> ResolutionChooser::CreateSkills() {
  auto asset = co_await ResourceLoading::Load<StagedActionAsset>(MeasuredSkill);
  Ref<MasterRiderRecord> rider = MasterRider::Instance().Get(MeasuredRider);
  if (!asset || !rider) co_return false;
  RiderModelFactory::RiderModelSetupParameter setup(rider, RiderModelKind::BATTLE);
  if (!setup.masterRiderResource) co_return false;

  std::array models{RiderModelFactory::CreateModel(setup), RiderModelFactory::CreateModel(setup)};
  while (!models[0]->IsCompleted() || !models[1]->IsCompleted()) co_await NextFrame();
  for (const Ref<ModelHandle>& handle : models) {
    const Ptr<GameObject>& model = handle->Model();
    if (!model) co_return false;
    auto* skill = StagedActions::CreateAction(asset, {.rider = model, .attribute = EnumSkillAttributeChange::FIRE});
    model->SetParent(&skill->gameObject());
    if (const auto& sound = skill->TimelineOf(TimelineDefine::TIMELINE_TYPE::SOUND))
      sound.object->Get<AudioTimelinePlayer>()->SetEnabled(false);
    _skills.emplace_back(skill);
  }
  co_return true;
}

TaskOf<double> ResolutionChooser::MeasureFrameRate() {
  PerformanceHold hold(EcoPerformanceManager::FrameRateQuality::HIGH, ScreenResolution::MIDDLE_HIGH);
  for (const Ptr<StagedAction>& skill : _skills) {
    skill->SetEffectsActive(true);
    skill->Play();
  }
  SteadyPace pace;
  co_await NextFrame(3);  // the first ones also build shaders and upload meshes

  // The meter has a rate only after its interval, a moment after the skill ends.
  auto* meter = gameObject().GetOrAdd<FrameRateMeter>();
  const auto& motion = _skills.front()->TimelineOf(TimelineDefine::TIMELINE_TYPE::MOTION);
  meter->Start(static_cast<float>(motion.timelinePlayer->Duration()));
  while (!meter->FrameRate) co_await NextFrame();
  meter->Stop();
  co_return meter->FrameRate;
}

void ResolutionChooser::ChooseFor(float frameRate) {
  ScreenResolution grade = frameRate <= 15   ? ScreenResolution::LOW
                           : frameRate <= 30 ? ScreenResolution::MIDDLE_LOW
                           : frameRate <= 45 ? ScreenResolution::MIDDLE
                                             : ScreenResolution::MIDDLE_HIGH;
  auto eco = EcoPerformanceManager::Instance();
  eco->SetResolution(grade);
  eco->SetDefaultResolution(grade);
  eco->SetFrameRate(EcoPerformanceManager::FrameRateQuality::MIDDLE);
  eco->SetDeviceMeasured(true);
  eco->Save();
}

void ResolutionChooser::LogChoice(std::uint32_t fps) {
  const Device& device = Platform::Current().device;
  auto grade = static_cast<std::uint32_t>(EcoPerformanceManager::Instance()->Resolution);
  WebRequestManager::SendLogs(
      {LogRequest::KpiResolutionAutoSet(device.model, device.system, device.graphics, fps, grade, grade, 0, 0)});
}

}  // namespace velden
