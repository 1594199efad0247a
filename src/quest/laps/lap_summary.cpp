#include "quest/laps/lap_summary.h"

#include "basics/children.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "battle/flow/lap_doors.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/open_list.h"
#include "quest/laps/lap_overlay.h"
#include "quest/laps/reward_panels.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(LapSummaryModal, "AutoRewardModalController")

Ptr<LapSummaryModal> LapSummaryModal::Current() {
  if (!KeptObjects::Exists()) return nullptr;
  for (auto* modal : KeptObjects::Instance()->GetAll<LapSummaryModal>())
    if (!modal->gameObject().IsDoomed()) return modal;
  return nullptr;
}

bool LapSummaryModal::MustBeClosedFirst() {
  auto overlay = LapOverlay::Current();
  return Current() && (!overlay || overlay->IsStopping());
}

void LapSummaryModal::Open(const QuestRow& quest) {
  if (!Current()) {
    KeepThroughLaps(gameObject(), "AutoRewardModal");
    _onTally = {VeldenManager::state->onTally, [this](auto& tally) { RebuildAfterLap(New<LapTally>(tally)); }};
  }
  auto tally = New<LapTally>();
  tally->Load();
  NameQuestIn(*tally, quest);
  Open(tally);
}

void LapSummaryModal::Open(const Tally& tally) {
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  _questManager = QuestManager::Current();
  bool hasChapter = !tally->NodeNameText.IsNullOrEmpty();
  _questNameText->text = tally->QuestNameText;
  _chapterNameText->text = tally->NodeNameText;
  _chapterNameText->gameObject().SetActive(hasChapter);
  _divider->SetActive(hasChapter);
  _difficultyText->text = tally->DifficultyText;
  _difficultyBackground->SetActive(IsId(tally->DifficultyText));
  ShowTally(tally);
  ModalOpen();
}

// Above the popups while the laps run; afterwards below them, since they tell why the laps have ended.
void LapSummaryModal::ChooseLayer() {
  auto overlay = LapOverlay::Current();
  OpenList::MoveTo(overlay && !overlay->IsStopping() ? OpenLayer::PAGES : OpenLayer::LAPS, gameObject());
}

void LapSummaryModal::ShowTally(const Tally& tally) {
  ChooseLayer();
  _shownTally = tally;
  bool hasRisen = tally->BeforeLv && tally->BeforeLv < tally->AfterLv;
  _levelText->gameObject().SetActive(hasRisen);
  _levelText->text = Format("プレイヤーLv {0} → {1}　スタミナ最大値 {2} → {3}", tally->BeforeLv, tally->AfterLv,
                            tally->BeforeMaxStamina, tally->AfterMaxStamina);
  _overflowNote->SetActive(tally->HasOverflowed);
  _emptyNote->SetActive(!tally->HasGains());
  AddRewardPanels(*tally, _scrollContent->gameObject());
}

void LapSummaryModal::RebuildAfterLap(const Tally& updated) {
  if (!_questManager || !_questManager->IsAutoLap || !_shownTally) return;
  if (updated->LapCount != _shownTally->LapCount || updated->StoppedByPlayer) Rebuild(updated);
}

void LapSummaryModal::Rebuild(const Tally& tally) {
  _scrollContent->alpha = 0;
  DestroyChildren(_scrollContent->gameObject());
  ShowTally(tally);
}

void LapSummaryModal::UpdateFrame() {
  constexpr float AlphaPerFrame = 0.125f;  // eight frames, no matter how long they are
  ModalWindow::UpdateFrame();
  if (_scrollContent->alpha < 1) _scrollContent->alpha = std::min(_scrollContent->alpha + AlphaPerFrame, 1.f);
}

const DoorWay lapSummary(IsLapSummaryOpen, [] { return bool(LapSummaryModal::Current()); });

}  // namespace velden
