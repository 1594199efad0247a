// The global menu's stack of ways back, and the device's back key.
#include "battle/result/battle_result_controller.h"
#include "boot/web_view_manager.h"
#include "frame/helpers/find_object.h"
#include "frame/helpers/utility.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "home/menu/back_key_off.h"
#include "home/menu/global_menu.h"
#include "home/tutorial/tutorial_manager.h"
#include "modes/raid/result/battle_result.h"
#include "modes/raid/result/defeat_result.h"
#include "quest/quest_manager.h"
#include "sound/se.h"

namespace velden {
namespace {

struct BackStack {
  std::vector<GlobalMenuController::CoroutineDelegate> _backSceneFunc;
  bool _isBackBtnCheck = false;  // a way back is under way
  bool _isCheckBackKeyEnable = true;
  int stays = 0;
};
constinit Global<BackStack> backStack;

// The next press counts again also when the way back fails, or ends with its window.
struct WayBackUnderWay {
  ~WayBackUnderWay() { backStack->_isBackBtnCheck = false; }
};

template <class Result>
bool ResultTakesBackKey(const char* objectName) {
  GameObject* object = FindActiveObject(objectName);
  Result* result = object ? object->Get<Result>() : nullptr;
  return result && result->IsBackKeyAction();
}

bool IsBackKeyHeldBack() {
  if (auto quest = QuestManager::Current(); quest && quest->IsDispAutoRewardModal) return true;  // it has its own
  auto tutorial = TutorialManager::Instance();
  bool isWebViewOpen = WebViewManager::CheckInstance() && WebViewManager::Instance()->IsWebViewOpen();
  return Popup::IsOpenPopup() || isWebViewOpen || !tutorial->IsEndTutorial() || tutorial->CheckEndForceOperation() ||
         !backStack->_isCheckBackKeyEnable || TouchInvalidController::IsShow() || FadeInOut::Instance()->IsFading() ||
         LoadingDisp::IsShowTipsLoading();
}

}  // namespace

StayInScene::StayInScene() { ++backStack->stays; }
StayInScene::~StayInScene() { --backStack->stays; }

void GlobalMenuController::PushBackFunc(CoroutineDelegate func) {
  backStack->_backSceneFunc.push_back(std::move(func));
  backStack->_isBackBtnCheck = false;
}

GlobalMenuController::CoroutineDelegate GlobalMenuController::PopBackFunc() {
  backStack->_isBackBtnCheck = true;
  CoroutineDelegate top = std::move(backStack->_backSceneFunc.back());
  backStack->_backSceneFunc.pop_back();
  return top;
}

void GlobalMenuController::EraseStack(int eraceNum) {
  backStack->_backSceneFunc.resize(BackKeyDepth() - std::clamp(eraceNum, 0, BackKeyDepth()));
}

int GlobalMenuController::BackKeyDepth() { return static_cast<int>(backStack->_backSceneFunc.size()); }

void GlobalMenuController::ResetBackScene() {
  backStack->_backSceneFunc.clear();
  ResetGlobalMenuControllerParam();
}

void GlobalMenuController::ResetGlobalMenuControllerParam() { backStack->_isBackBtnCheck = false; }
void GlobalMenuController::SetCheckBackKeyEnable(bool isEnable) { backStack->_isCheckBackKeyEnable = isEnable; }
bool GlobalMenuController::IsCheckBackKeyEnable() { return backStack->_isCheckBackKeyEnable; }

void GlobalMenuController::BackButtonExecute() { _backButton->onClick.Invoke(); }

Task GlobalMenuController::BackButtonExecuteCoroutine() {
  BackButtonExecute();
  co_return;
}

void GlobalMenuController::OnBackBtnClicked() {
  if (backStack->_isBackBtnCheck) return;
  if (IsExpanded()) {
    OnBtnEjectClicked();
  } else if (BackKeyDepth() > 0) {
    StartTask(GoBack(PopBackFunc()));
  } else if (!backStack->stays) {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    backStack->_isBackBtnCheck = true;
    ExSceneManager::LoadBackScene(this);
  }
}

Task GlobalMenuController::GoBack(CoroutineDelegate way) {
  WayBackUnderWay underWay;
  TouchBlock block;
  co_await StartTask(way());
}

void GlobalMenuController::CheckBackKey() {
  if (!Utility::CheckBackKeyDown() || IsBackKeyHeldBack()) return;
  const String& scene = World::Current().activeScene().name;
  if (scene == "Home" && BackKeyDepth() == 0)
    AskToReturnToTitle();
  else if (TakesBackKey(scene))
    OnBackBtnClicked();
}

bool GlobalMenuController::TakesBackKey(const String& sceneName) const {
  constexpr auto BattleResult = "BattleResult(Clone)";
  bool hasWay = BackKeyDepth() > 0;
  if (sceneName == "LoginBonus" || sceneName == "GachaResult") return true;
  if (sceneName == "Menu") return !FindActiveObject("DataMigrateModal");
  if (sceneName == "ScenarioQuest") return hasWay && FindActiveObject(BattleResult);
  if (sceneName == "QuestResult") return hasWay && ResultTakesBackKey<BattleResultController>(BattleResult);
  if (sceneName == "RaidResult") return hasWay && ResultTakesBackKey<UICanvasRaidResultAttackController>("now_page");
  if (sceneName == "RaidBattleResult")
    return hasWay && ResultTakesBackKey<UICanvasRaidBattleResultController>("B401UICanvasRaidBattleResult(Clone)");

  const SceneChangeState& scenes = *ExSceneManager::state;
  const List<String>& history = scenes.SceneNameHistoryList;
  if (hasWay || IsShown()) return true;
  // A battle or a draw's show isn't left for the scene before it, even where that was once left for another.
  return scenes.IsSaved && history.Count() > 0 && history[history.Count() - 1] == scenes.BeforeSceneName;
}

void GlobalMenuController::AskToReturnToTitle() {
  auto yes = [this] {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    ExSceneManager::state->IsNotFade = true;
    ExSceneManager::LoadScene(this, "MaintenanceCheck", ExSceneManager::FADE_TIME::SUPER_SHORT);
    Popup::DestroyPopup();
  };
  auto no = [] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    Popup::DestroyPopup();
  };
  Popup::GeneratePopupYesNo("タイトルに遷移", "タイトルに戻ります。\nよろしいですか？", Guard(this, yes), no);
}

}  // namespace velden
