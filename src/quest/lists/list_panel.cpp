#include "quest/lists/list_panel.h"

#include "api/quest/quest_request.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/popup.h"
#include "frame/scenes/ex_scene_manager.h"
#include "home/menu/global_menu.h"
#include "modes/disaster/disaster_common.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

void QuestListPanel::Request(Motion motion) {
  constexpr const char* States[] = {"In", "BackIn", "Out", "Next", "Stay", "Wait"};
  gameObject().SetActive(true);
  _mainAnimator->ResetTriggers();
  _mainAnimator->Play(States[static_cast<int>(motion)]);
  _isRequestNow = true;
  _mainCanvasGroup->blocksRaycasts = motion == Motion::STAY;
  if (motion < Motion::STAY && !_touchBlock) _touchBlock.emplace();
  if (motion != Motion::OUT && motion != Motion::NEXT) IsOpen = true;
  IsNext = motion == Motion::NEXT || motion == Motion::WAIT;
  if (motion == Motion::WAIT) gameObject().SetActive(false);
}

void QuestListPanel::Update() {
  if (std::exchange(_isRequestNow, false)) return;
  if (IsStay()) {
    _mainCanvasGroup->blocksRaycasts = true;
    _touchBlock.reset();
    OnStay();
  } else if (IsOpen && IsClosed()) {
    gameObject().SetActive(false);
    _touchBlock.reset();
    if (IsNext) return OnNext();
    IsOpen = false;
    OnClosed();
  }
}

void QuestListPanel::PushBackButton(bool isFromDodevoDidivaDisaster) {
  if (isFromDodevoDidivaDisaster)
    DodevoDidivaDisasterCommon::state->IsBackupQuest = false;
  else
    GlobalMenuController::PushBackFunc([panel = Ptr<QuestListPanel>(this)] { return OnBackButton(panel); });
}

Task QuestListPanel::OnBackButton(Ptr<QuestListPanel> panel) {
  if (!panel) co_return;
  PlaySe(Se::SND_SYSTEM_CANCEL);
  panel->RequestClose();
}

void QuestListPanel::OpenPopupQuestEnd() {
  Popup::GeneratePopupOk("確認", " 開催期間が終了しているため、\nクエストに挑戦できませんでした。\n\nクエストtopに戻ります。",
                         Guard(this, [this] {
                           PlaySe(Se::SND_SYSTEM_KETTEI);
                           Popup::DestroyPopup();
                           StartTask(QuestListUpdate());
                         }));
}

// The map is right with the old list too: it leaves out what has ended.
Task QuestListPanel::QuestListUpdate() {
  LoadingHold loading;
  co_await WebRequestManager::OrderExecute(this, {QuestRequest::QuestListRequest()}).IgnoringResult();
  loading.Release();
  ExSceneManager::LoadScene(this, "QuestStorySelect", FadeInOut::FADE_TIME::SUPER_SHORT);
}

}  // namespace velden
