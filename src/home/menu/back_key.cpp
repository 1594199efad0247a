// The device's back key, and the footer's back button.
#include "boot/web_view_manager.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/open_list.h"
#include "home/menu/global_menu.h"
#include "home/tutorial/tutorial_manager.h"
#include "quest/quest_manager.h"
#include "sound/se.h"

namespace velden {
namespace {

struct WayToScene {
  bool isTaken = false;  // the scene before is on its way
};
constinit Global<WayToScene> wayToScene;

bool IsBackKeyHeldBack() {
  if (auto quest = QuestManager::Current(); quest && quest->IsDispAutoRewardModal) return true;  // it has its own
  auto tutorial = TutorialManager::Instance();
  bool isWebViewOpen = WebViewManager::CheckInstance() && WebViewManager::Instance()->IsWebViewOpen();
  return Popup::IsOpenPopup() || isWebViewOpen || !tutorial->IsEndTutorial() || tutorial->CheckEndForceOperation() ||
         TouchInvalidController::IsShow() || FadeInOut::Instance()->IsFading() || LoadingDisp::IsShowTipsLoading();
}

}  // namespace

void GlobalMenuController::PushBackFunc(CoroutineDelegate func) {
  OpenList::Push(std::move(func));
  wayToScene->isTaken = false;
}

void GlobalMenuController::EraseStack(int eraceNum) { OpenList::Drop(eraceNum); }
int GlobalMenuController::BackKeyDepth() { return OpenList::Depth(); }

void GlobalMenuController::ResetBackScene() {
  OpenList::Clear();
  ResetGlobalMenuControllerParam();
}

void GlobalMenuController::ResetGlobalMenuControllerParam() { wayToScene->isTaken = false; }

void GlobalMenuController::BackButtonExecute() { _backButton->onClick.Invoke(); }

Task GlobalMenuController::BackButtonExecuteCoroutine() {
  BackButtonExecute();
  co_return;
}

void GlobalMenuController::OnBackBtnClicked() {
  if (wayToScene->isTaken) return;
  if (IsExpanded()) return OnBtnEjectClicked();
  if (!OpenList::IsEmpty()) return OpenList::GoBack();
  PlaySe(Se::SND_SYSTEM_CANCEL);
  wayToScene->isTaken = true;
  ExSceneManager::LoadBackScene(this);
}

void GlobalMenuController::CheckBackKey() {
  if (!Utility::CheckBackKeyDown() || IsBackKeyHeldBack()) return;
  if (!OpenList::IsEmpty() || IsExpanded())
    OnBackBtnClicked();
  else if (World::Current().activeScene().name == "Home")
    AskToReturnToTitle();
  else if (IsSceneLeftByKey())
    OnBackBtnClicked();
}

// A battle or a draw's show isn't left for the scene before it, even where that was once left for another.
bool GlobalMenuController::IsSceneLeftByKey() const {
  const SceneChangeState& scenes = *ExSceneManager::state;
  return IsShown() || (scenes.IsSaved && ExSceneManager::ReturnsTo(scenes.BeforeSceneName));
}

void GlobalMenuController::AskToReturnToTitle() {
  auto yes = [this] {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    LoadScene(this, "MaintenanceCheck", {.fades = false});
    Popup::DestroyPopup();
  };
  auto no = [] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    Popup::DestroyPopup();
  };
  Popup::GeneratePopupYesNo("タイトルに遷移", "タイトルに戻ります。\nよろしいですか？", Guard(this, yes), no);
}

}  // namespace velden
