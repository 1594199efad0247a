#include "quest/laps/reward_modal.h"

#include "basics/children.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "battle/flow/lap_doors.h"
#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/screens/open_list.h"
#include "quest/laps/reward_panels.h"
#include "quest/laps/screen_saver.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(AutoRewardModalController)

Ptr<AutoRewardModalController> AutoRewardModalController::Kept() {
  if (!KeptObjects::Exists()) return nullptr;
  for (auto* modal : KeptObjects::Instance()->GetAll<AutoRewardModalController>())
    if (!modal->gameObject().IsDoomed()) return modal;
  return nullptr;
}

bool AutoRewardModalController::IsAwaited() {
  auto overlay = ScreenSaverModalController::Kept();
  return Kept() && (!overlay || overlay->IsStopping());
}

void AutoRewardModalController::Set(const QuestRow& quest) {
  if (!Kept()) {
    KeepThroughLaps(gameObject(), "AutoRewardModal");
    _tally = {VeldenManager::state->onTally,
              [this](auto& tally) { RebuildAfterLap(New<AutoQuestRestartLocalData>(tally)); }};
  }
  auto tally = New<AutoQuestRestartLocalData>();
  tally->Load();
  NameQuestIn(*tally, quest);
  Open(tally);
}

void AutoRewardModalController::Open(const Tally& localData) {
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  _questManager = QuestManager::Current();
  bool hasChapter = !localData->NodeNameText.IsNullOrEmpty();
  _questNameText->text = localData->QuestNameText;
  _chapterNameText->text = localData->NodeNameText;
  _chapterNameText->gameObject().SetActive(hasChapter);
  _splitObject->SetActive(hasChapter);
  _difficultyText->text = localData->DifficultyText;
  _difficultyBG->SetActive(IsId(localData->DifficultyText));
  ShowTally(localData);
  ModalOpen();
}

// Above the popups that come and go with the laps, and below those that tell why they have ended.
void AutoRewardModalController::Place() {
  auto overlay = ScreenSaverModalController::Kept();
  OpenList::MoveTo(overlay && !overlay->IsStopping() ? OpenLayer::PAGES : OpenLayer::LAPS, gameObject());
}

void AutoRewardModalController::ShowTally(const Tally& localData) {
  Place();
  _baseLocalData = localData;
  bool hasRisen = localData->BeforeLv && localData->BeforeLv < localData->AfterLv;
  _levelText->gameObject().SetActive(hasRisen);
  _levelText->text = Format("プレイヤーLv {0} → {1}　スタミナ最大値 {2} → {3}", localData->BeforeLv, localData->AfterLv,
                            localData->BeforeMaxStamina, localData->AfterMaxStamina);
  _limitText->SetActive(localData->IsOverflowItem);
  _emptyObj->SetActive(!localData->HasGains());
  AddRewardPanels(*localData, _canvasScrollObj->gameObject());
}

void AutoRewardModalController::RebuildAfterLap(const Tally& updateLocalData) {
  if (!_questManager || !_questManager->IsAutoLap || !_baseLocalData) return;
  if (updateLocalData->OrbitNum != _baseLocalData->OrbitNum || updateLocalData->IsStopByMyself)
    Rebuild(updateLocalData);
}

void AutoRewardModalController::Rebuild(const Tally& localData) {
  _canvasScrollObj->alpha = 0;
  DestroyChildren(_canvasScrollObj->gameObject());
  ShowTally(localData);
}

void AutoRewardModalController::UpdateFrame() {
  constexpr float FadeInAFrame = 0.125f;
  VeldenModalBaseController::UpdateFrame();
  if (_canvasScrollObj->alpha < 1) _canvasScrollObj->alpha = std::min(_canvasScrollObj->alpha + FadeInAFrame, 1.f);
}

const DoorWay lapSummary(IsLapSummaryOpen, [] { return bool(AutoRewardModalController::Kept()); });

}  // namespace velden
