#include "frame/menu/footer_menu_button.h"

#include <algorithm>

#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "engine/ui/canvas.h"
#include "frame/menu/menu_doors.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_utility.h"
#include "frame/tutorial/tutorial_manager.h"
#include "net/home_transitions.h"
#include "net/log_records.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_schedule.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(FooterMenuButton, "FooterButtonController")

void FooterMenuButton::Setup(const String& sceneName) {
  _button = gameObject().GetOrAdd<TaskButton>();
  _sceneName = sceneName;
  _infoBlock->SetActive(false);
  _button->RunWhenClicked([this] { return OnFooterButtonClicked(); }, {});
}

void FooterMenuButton::SetPressable(bool active) { _button->interactable = active; }

void FooterMenuButton::ShowNews(bool isNew) {
  _badge->Set(isNew, 0);
  _infoBlock->SetActive(isNew);
}

Task FooterMenuButton::OnFooterButtonClicked() {
  constexpr std::uint32_t StepsThatWaitForAPress[] = {10500, 10700, 10900, 11200, 11600, 12000};
  if (!_button->interactable) co_return;
  if (World::Current().activeScene().name == SceneName::Gacha) StopGachaIntroduction();
  PlaySe(Se::SND_SYSTEM_CURSOR);

  // The change runs on the footer, since this button may be hidden by then.
  Ptr<Component> footer = gameObject().GetInParents<Canvas>();
  if (IsInTutorial()) {
    auto tutorial = TutorialManager::Instance();
    if (std::ranges::count(StepsThatWaitForAPress, tutorial->GetTutorialStep()))
      footer->StartTask(tutorial->ReportStep(/*staysInScene=*/false).IgnoringResult());
    else
      LoadScene(footer, _sceneName, {.isInHistory = true});
    co_return;
  }
  if (_sceneName == SceneName::Tower && !co_await FetchTower()) co_return;
  LoadScene(footer, _sceneName, {.isInHistory = true, .onCovered = Guard(this, [this] { LogWayFromHome(); })});
}

TaskOf<bool> FooterMenuButton::FetchTower() {
  if (!TowerSchedule::IsTowerOpen(/*alsoForResults=*/false)) co_return true;
  LoadingHold loading;
  String tower = TowerCommon::CurrentTowerId();
  InputTowerResource climb{
      .MasterTowerId = tower, .Stamina = true, .Floor = true, .SupportParties = true, .RegularTag = true};
  co_return co_await WebRequestManager::RunInOrder(
      {TowerRequest::TowerResources(climb), RaidRequest::AllResources(tower)});
}

void FooterMenuButton::LogWayFromHome() const {
  using enum WayFromHome;
  constexpr std::pair<const char*, WayFromHome> Codes[] = {{SceneName::Gacha, GACHA},
                                                           {SceneName::Party, PARTY},
                                                           {SceneName::Shop, SHOP},
                                                           {SceneName::Buildup, BUILD_UP},
                                                           {SceneName::Tower, TOWER}};
  for (auto [scene, code] : Codes)
    if (_sceneName == scene) UiUtility::LogWayFromHome(code);
}

}  // namespace velden
