#include "boot/terminal_spec_checker.h"

#include <cmath>

#include "boot/eco_performance_manager.h"
#include "boot/fps_count_checker.h"
#include "engine/assets/shipped.h"
#include "engine/platform/platform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "net/log_request.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {

VELDEN_COMPONENT(TerminalSpecChecker)

namespace {

using ScreenResolution = Common::Define::ScreenResolution;

// As much to draw as a skill in battle: some twenty layers of light over the whole screen, all of them moving. It lies
// behind whatever the player sees.
class LightStorm : public Component {
 public:
  void Created() override {
    constexpr int BehindAll = -100, LightCount = 240;
    gameObject().Add<Canvas>()->sortingOrder = BehindAll;
    Ref<Sprite> glow = Shipped::GetSprite("UI/Common/Atlas/glow");
    for (int i = 0; i < LightCount; ++i) {
      auto* light = gameObject().NewChild("Light")->Add<Image>();
      light->sprite = glow;
      light->color = {1, 0.85f, 0.5f, 0.05f};
      light->raycastTarget = false;
      light->transform().SetSize({432, 432});
      _lights.push_back(light);
    }
  }
  void Update() override {
    auto time = static_cast<float>(World::Current().unscaledTime);
    for (std::size_t i = 0; i < _lights.size(); ++i) {
      float angle = time * 2 + static_cast<float>(i), way = 620 * std::fmod(static_cast<float>(i) * 0.618f, 1.0f);
      _lights[i]->transform().anchoredPosition = {std::cos(angle) * way * 0.6f, std::sin(angle) * way};
      _lights[i]->transform().rotation = Quaternion::FromEuler({0, 0, angle * 60});
    }
  }

 private:
  std::vector<Image*> _lights;
};

struct ObjectHold {  // goes with the task that holds it
  Ptr<GameObject> object;
  ~ObjectHold() {
    if (object) object->Destroy();
  }
};

}  // namespace

Task TerminalSpecChecker::StartMeasurement() {
  auto eco = EcoPerforManceManager::Instance();
  eco->SetFrameRate(EcoPerforManceManager::FrameRateQuality::HIGH, false, true);
  eco->SetResolution(ScreenResolution::MIDDLE_HIGH, false, true);

  ObjectHold storm{&World::Current().Create<LightStorm>("LightStorm")->gameObject()};
  co_await NextFrame(3);  // the first ones also fetch the pictures
  auto* counter = gameObject().GetOrAdd<FpsCountChecker>();
  counter->Play(measuringTime);
  while (!counter->FrameRate) co_await NextFrame();
  counter->Stop();

  ReflectionResolution(static_cast<float>(counter->FrameRate));
  RequestKpiLogResolutionAutoSet(static_cast<std::uint32_t>(counter->FrameRate));
}

void TerminalSpecChecker::ReflectionResolution(float frameRate) {
  ScreenResolution grade = frameRate <= 15   ? ScreenResolution::LOW
                           : frameRate <= 30 ? ScreenResolution::MIDDLE_LOW
                           : frameRate <= 45 ? ScreenResolution::MIDDLE
                                             : ScreenResolution::MIDDLE_HIGH;
  auto eco = EcoPerforManceManager::Instance();
  eco->SetResolution(grade, true, true);
  eco->SetSavedDefaultResolution(grade);
  eco->SetFrameRate(EcoPerforManceManager::FrameRateQuality::MIDDLE, true, true);
  eco->SetSavedSpecChecked(true);
  eco->Save();
}

void TerminalSpecChecker::RequestKpiLogResolutionAutoSet(std::uint32_t fps) {
  const Device& device = Platform::Current().device;
  auto grade = static_cast<std::uint32_t>(EcoPerforManceManager::Instance()->ScreenResolutionType);
  WebRequestManager::LogOrderExecute(
      {LogRequest::KpiResolutionAutoSet(device.model, device.system, device.graphics, fps, grade, grade, 0, 0)});
}

}  // namespace velden
