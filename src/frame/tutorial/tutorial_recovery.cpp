// How the tutorial goes on if a request has failed, or the player has strayed from its path.
#include <algorithm>

#include "api/tutorial/tutorial_steps.h"
#include "basics/kept_objects.h"
#include "engine/app/finder.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/tutorial/idle_time.h"
#include "frame/tutorial/tutorial_manager.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"

namespace velden {

TaskOf<bool> TutorialManager::FinishStep() {
  for (;;) {
    RunOutcome report = co_await ReportStep(/*staysInScene=*/false);
    if (report || report.leadsToTitle || !co_await AskToReportAgain()) co_return report;
  }
}

TaskOf<bool> TutorialManager::AskToReportAgain() {
  PopupAnswer answer =
      co_await velden::AskToSendAgain("進行状況", "タイトル");  // none: its scene has been left already
  if (answer == PopupAnswer::NO) LoadScene(this, SceneName::MaintenanceCheck);
  co_return answer == PopupAnswer::YES;
}

// Every menu of the tutorial has its guide. Shows, modals and results, which have none, cover or hide the footer.
bool TutorialManager::IsUnguided() const {
  if (!IsInTutorial() || !_overlay || IsOverlayBusy()) return false;
  if (!FooterMenu::Exists() || !FooterMenu::Instance()->IsShown()) return false;
  if (World::Current().activeScene().name == SceneName::GachaResult) return false;
  auto footerButtons = FindShown(World::Current(), "Bar/_shopButton");
  return std::ranges::any_of(footerButtons, [](GameObject* button) { return WhyNoTouch(*button).IsNull(); });
}

// Between two guides the menus take no touch. Where none follows, as after a dismissed error, the step begins again.
void TutorialManager::LateUpdate() {
  constexpr float MostSeconds = 2;
  _unguidedBlock.reset();
  if (!IsUnguided()) {
    _unguidedSeconds = 0;
    return;
  }
  _unguidedSeconds += IdleSecondsOfFrame();
  if (_unguidedSeconds < MostSeconds)
    _unguidedBlock.emplace();
  else
    StartTask(ReplayStep());
}

// As after a start of the app, because a failed refresh may have left the lists that the guides point into out of date.
// A lost answer may have told of the next step: reporting a step that is long over changes nothing, and the answer
// names the current one.
Task TutorialManager::ReplayStep() {
  constexpr auto First = static_cast<std::uint32_t>(EnumTutorialStep::ACCOUNT_REGIST);
  _unguidedSeconds = 0;
  Log::Debug(Format("ReplayStep : {0}", GetTutorialStep()));
  if (GetTutorialStep() > First) {
    LoadingHold loading;
    List<Ref<AnyCall>> report{Request.ReportStep(First)};
    co_await WebRequestManager::RunInOrder(report, /*showsErrors=*/false).IgnoringResult();
  }
  LoadScene(this, SceneName::Loading, {.onCovered = [] {
              KeptObjects::Instance()->DestroyObject("QuestManager");
              FooterMenu::Instance()->Hide();
              GameHeader::Instance()->Hide();
            }});
}

}  // namespace velden
