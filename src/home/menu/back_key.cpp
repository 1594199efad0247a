// The device's back key, and the footer's back button.
#include "boot/web_view_manager.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "home/menu/global_menu.h"
#include "home/tutorial/tutorial_manager.h"
#include "quest/quest_manager.h"

namespace velden {
namespace {

bool IsBackKeyHeldBack() {
  if (auto quest = QuestManager::Current(); quest && quest->IsDispAutoRewardModal) return true;  // it has its own
  auto tutorial = TutorialManager::Instance();
  bool isWebViewOpen = WebViewManager::CheckInstance() && WebViewManager::Instance()->IsWebViewOpen();
  return Popup::IsOpenPopup() || isWebViewOpen || !tutorial->IsEndTutorial() || tutorial->CheckEndForceOperation() ||
         TouchInvalidController::IsShow() || FadeInOut::Instance()->IsFading() || LoadingDisp::IsShowTipsLoading();
}

// A battle or a draw's show isn't left for the scene before it, even where that was once left for another.
bool IsSceneLeftByKey() {
  const SceneChangeState& scenes = *ExSceneManager::state;
  const List<String>& history = scenes.SceneNameHistoryList;
  return scenes.IsSaved && history.Count() > 0 && history[history.Count() - 1] == scenes.BeforeSceneName;
}

}  // namespace

void GlobalMenuController::OnBackBtnClicked() {
  if (!OpenList::GoBack()) StartTask(GoToSceneBefore(this));
}

void GlobalMenuController::CheckBackKey() {
  if (!Utility::CheckBackKeyDown() || IsBackKeyHeldBack() || OpenList::GoBack()) return;
  if (IsShown() || IsSceneLeftByKey()) StartTask(GoToSceneBefore(this));
}

}  // namespace velden
