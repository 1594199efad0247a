// The buttons under the result's pages, the back key, and the announcements that follow the last page.
#include "basics/id.h"
#include "basics/wait_objects.h"
#include "economy/exchange/exchange_release_modal.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"
#include "frame/kit/count_badge.h"
#include "frame/screens/open_list.h"
#include "master/quests/quest_families.h"
#include "quest/laps/lap_summary.h"
#include "quest/parts/play_cost.h"
#include "quest/parts/restart_button.h"
#include "quest/result/battle/battle_result_screen.h"
#include "quest/result/battle/quest_skip.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_order.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

void SwapLooks(GameObject& button, GameObject& other) {
  auto &face = *button.Get<Image>(), &otherFace = *other.Get<Image>();
  std::swap(face.spritePath.value, otherFace.spritePath.value);
  std::swap(face.sprite, otherFace.sprite);
  auto &label = *button.Find("label")->Get<TextElement>(), &otherLabel = *other.Find("label")->Get<TextElement>();
  std::swap(label.color.value, otherLabel.color.value);
  std::swap(label.style.value, otherLabel.style.value);
}

}  // namespace

// While the buttons are off, a tap anywhere skips.
void BattleResultScreen::SwitchButtons(bool isOn) {
  if (isOn)
    _staging->End();
  else
    _staging->Begin();
  bool leadsToStory = _page == RESULT_PAGE_DROPS && !_followingStoryId.IsNull();
  bool isLastPage = !_isTutorial && !FirstPageFrom(_page + 1) && !leadsToStory;
  SwitchControl(*_okButton, !isLastPage, isOn);
  SwitchControl(*_questListBackButton, isLastPage, isOn);
  SwitchRestartButtons(isLastPage && _questManager->CanPlayAgain(), isOn);
  SwitchOrderButton(isLastPage, isOn);
  if (!isOn || _isTutorial) return;

  OpenList::EntryOf(gameObject()).back = [self = Ptr<BattleResultScreen>(this), isLastPage] {
    if (!self->TakesBackKey()) return Task();
    return isLastPage ? self->OnQuestListBackButtonClicked() : self->OnOKButtonClicked();
  };
  if (isLastPage && !IsInTutorial()) StartTask(AnnounceReleases());
}

void BattleResultScreen::SwitchRestartButtons(bool isShown, bool isOn) const {
  _restartBlock->SetActive(isShown);
  SwitchControl(*_restartButton->button(), isShown, isOn);
  SwitchControl(*_singleRunToggle, isShown, isOn);
  if (!isShown) return;
  const QuestManager& quest = *_questManager;
  ShowCostOn(*_restartButton, quest);
  _questSkipButton->SetSkipButtonInteractable(isOn);
  _questSkipButton->SetProgress(
      QuestLookups::FindQuest(quest.QuestListTabType, quest.QuestCategory, quest.QuestNodeId, quest.QuestId),
      HasMissions());
  _questSkipButton->ShowState();
}

void BattleResultScreen::SwitchOrderButton(bool isLastPage, bool isOn) const {
  auto order = QuestOrder::FindOrder(_questManager->QuestId, static_cast<std::uint32_t>(_questManager->QuestCategory));
  bool isShown = isLastPage && order && order->IsClear() && !order->isReceived;
  SwitchControl(*_questOrderButton, isShown, isOn);
  if (isShown) _orderBadge->Set(/*isNew=*/false, QuestOrder::CountReceivable());
}

// After a first clear, the story goes on in the list, so the button to the list and the one to play again swap their
// looks.
void BattleResultScreen::HighlightListButton() const {
  SwapLooks(_questListBackButton->gameObject(), _restartButton->gameObject());
}

bool BattleResultScreen::HasMissions() const { return IsId(_quest->MasterQuestMissionIds[0]); }

Task BattleResultScreen::OnOKButtonClicked() {
  if (auto next = FirstPageFrom(_page + 1)) {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    StartTask(ShowPage(*next));
  } else if (_isTutorial) {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    _okButton->interactable = false;
    StartTask(EndTutorialResult());
  } else {  // leads on to the next story
    StopAutoLap();
    while (LapSummaryModal::MustBeClosedFirst()) co_await NextFrame();
    StartTask(OnQuestListBackButtonClicked());
  }
}

// The screen takes no touches until everything new is announced. Laps skip the exchanges' new offers.
Task BattleResultScreen::AnnounceReleases() {
  _canvasGroup->blocksRaycasts = false;
  auto& offers = _questManager->ShopReleaseCatalogList;
  for (; !_questManager->IsAutoLap && offers.Count(); offers.RemoveAt(0))
    co_await ExchangeReleaseModal::Tell(offers[0]);
  while (IsReleaseDue()) {
    if (_questManager->IsAutoLap) StopAutoLap();
    while (LapSummaryModal::MustBeClosedFirst()) co_await NextFrame();  // the player may leave for the feature
    co_await WaitForSecondsRealTime(1);
    Destination destination = co_await AnnounceRelease();
    if (IsScene(destination)) co_await CoverForRelease();
    JumpToContent(destination, /*comesBack=*/false);
    if (IsScene(destination)) co_return;  // the home screen announces the rest
  }
  _canvasGroup->blocksRaycasts = true;
}

bool BattleResultScreen::TakesBackKey() const {
  if (!_questManager || (_questManager->IsAutoLap && IsLapOverlayShown())) return false;
  return _canvasGroup->blocksRaycasts && (_okButton->interactable || _questListBackButton->interactable);
}

}  // namespace velden
