#include "home/global_menu.h"

#include "engine/objects/templates.h"
#include "frame/helpers/utility.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "home/tutorial_manager.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(GlobalMenuController)

namespace {
struct BackStack {
  Ptr<GlobalMenuController> menu;
  std::vector<GlobalMenuController::CoroutineDelegate> ways;
  bool isGoingBack = false;  // until that way has ended, or the scene has changed
};
constinit Global<BackStack> backStack;
}  // namespace

bool GlobalMenuController::CheckInstance() { return bool(backStack->menu); }

Ptr<GlobalMenuController> GlobalMenuController::Instance() {
  if (!backStack->menu) {
    auto* menu = Templates::Create<GlobalMenuController>("UI/HeaderAndGlobal/Prefab/CanvasGlobalMenu");
    menu->gameObject().KeepAcrossScenes();
    backStack->menu = menu;
  }
  return backStack->menu;
}

void GlobalMenuController::DestroyGlobalMenu() {
  if (auto menu = std::exchange(backStack->menu, nullptr)) menu->gameObject().Destroy();
}
void GlobalMenuController::Wait() { gameObject().SetActive(false); }

void GlobalMenuController::PushBackFunc(CoroutineDelegate func) {
  backStack->ways.push_back(std::move(func));
  backStack->isGoingBack = false;
}
void GlobalMenuController::EraseStack(int eraceNum) {
  auto& ways = backStack->ways;
  ways.resize(ways.size() - std::min(static_cast<std::size_t>(std::max(eraceNum, 0)), ways.size()));
}
int GlobalMenuController::BackKeyDepth() { return static_cast<int>(backStack->ways.size()); }
void GlobalMenuController::ResetBackScene() {
  backStack->ways.clear();
  ResetGlobalMenuControllerParam();
}
void GlobalMenuController::ResetGlobalMenuControllerParam() { backStack->isGoingBack = false; }

void GlobalMenuController::Initialize() {
  OnClick(_backButton, &GlobalMenuController::OnBackBtnClicked);
  gameObject().world().onActiveSceneChanged.Add(Guard(this, [this](const Scene&, const Scene&) { ResetBackScene(); }));
}

void GlobalMenuController::UpdateFrame() { CheckBackKey(); }

void GlobalMenuController::BackButtonExecute() { _backButton->onClick.Invoke(); }

void GlobalMenuController::OnBackBtnClicked() {
  if (backStack->isGoingBack) return;
  if (backStack->ways.empty()) {
    backStack->isGoingBack = true;
    PlaySe(Se::SND_SYSTEM_CANCEL);
    return ExSceneManager::LoadBackScene(this);
  }
  auto way = std::move(backStack->ways.back());
  backStack->ways.pop_back();
  Tasks goBack(way());  // throws where its window has gone; the next press goes on from there
  backStack->isGoingBack = true;
  StartTask(WaitCoroutines(std::move(goBack), [this] { ResetGlobalMenuControllerParam(); }));
}

void GlobalMenuController::CheckBackKey() {
  if (!Utility::CheckBackKeyDown() || Popup::IsOpenPopup() || TouchInvalidController::IsShow()) return;
  if (!TutorialManager::Instance()->IsEndTutorial() || TutorialManager::Instance()->CheckEndForceOperation()) return;
  if (FadeInOut::Instance()->IsFading() || LoadingDisp::IsShowTipsLoading()) return;
  OnBackBtnClicked();
}

}  // namespace velden
