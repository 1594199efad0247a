#include "quest/laps/lap_overlay.h"

#include "api/quest/quest_list.h"
#include "basics/define.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "basics/scene_names.h"
#include "battle/flow/battle_conductor.h"
#include "battle/flow/lap_doors.h"
#include "combat/core/battle_common.h"
#include "engine/objects/templates.h"
#include "frame/kit/each_second.h"
#include "frame/menu/game_header.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_utility.h"
#include "master/quests/quest_families.h"
#include "quest/laps/lap_summary.h"
#include "quest/laps/repeat_count_modal.h"
#include "sound/se.h"
#include "state/modes/node_plays.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/tally.h"
#include "state/quests_state.h"
#include "state/stamina.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(LapOverlay, "ScreenSaverModalController")

void KeepThroughLaps(GameObject& object, const String& name) {
  object.name = name;
  KeptObjects::Instance()->KeepHereAndIn(
      object, Array<String>{SceneName::Battle, SceneName::QuestResult, SceneName::BattleArenaResult});
}

Ptr<LapOverlay> LapOverlay::Current() {
  if (!KeptObjects::Exists()) return nullptr;
  for (auto* overlay : KeptObjects::Instance()->GetAll<LapOverlay>())
    if (!overlay->gameObject().IsDoomed()) return overlay;
  return nullptr;
}

Ptr<LapOverlay> LapOverlay::Show() {
  Ptr<LapOverlay> overlay = Current();
  if (!overlay) {
    auto file = ResourceLoading::LoadNow<TemplateFile>(PREFAB, LifeSpan::IN_BATTLES);
    if (!file) {
      Log::Debug("うまく読み込めていません");
      return nullptr;
    }
    overlay = Templates::Create<LapOverlay>(*file);
    KeepThroughLaps(overlay->gameObject(), "ScreenSaverModal");
  }
  overlay->ShowQuest();
  return overlay;
}

void LapOverlay::ShowForLap() {
  if (auto overlay = Show()) overlay->ShowLap();
}

void LapOverlay::Created() {
  constexpr int PictureCount = 3;
  _eco.emplace(EcoPerformanceManager::FrameRateQuality::LOW, ScreenResolution::VERY_LOW);
  SetUpStopButton();
  OpenList::EntryOf(gameObject(), OpenLayer::LAPS).back = [this] { ExplainBackKey(); };
  OnClick(_checkRewardButton, &LapOverlay::OnClickCheckRewardButton);
  int picture = World::Current().random.Range(1, PictureCount + 1);
  _fillAtlasImage->SetSpriteName(Format("img_guage0{0}", picture));
  _iconAtlasImage->SetSpriteName(Format("img_auto0{0}", picture));
  _shineFrontAtlasImage->SetSpriteName(Format("img_auto0{0}", picture));
}

// ---- what it shows

void LapOverlay::ShowQuest() {
  _questManager = QuestManager::Current();
  _quest = QuestFamily::Of(_questManager->QuestCategory).GetQuest(_questManager->QuestId);
  if (!_quest) _quest = New<QuestRow>(QuestRow{.DisplayName = "", .QuestDifficulty = {}});
  NoteQuestInTally();
  EnableStopButton(true);
  EachSecond(*this, [this] { ShowStatus(); });
}

void LapOverlay::NoteQuestInTally() const {
  LapTally tally;
  tally.Load();
  NameQuestIn(tally, *_quest);
  tally.Save(/*tellsScreens=*/true);
}

// What stamina, tickets and the node's plays allow, including the running lap. Its cost isn't taken off before its
// result. If it was, as in a resumed battle, it is added again here.
std::uint32_t LapOverlay::PayableLaps() const {
  auto cost = _questManager->GetCurrentQuestCost();
  std::uint32_t paid = _questManager->IsPriceTaken;
  LapBudget stamina = LapBudget::InStamina(*cost);
  stamina.held += paid * stamina.cost;
  std::uint32_t laps = stamina.MostPlays();
  auto node = _questManager->CurrentNode();
  if (IsId(cost->TicketId))
    laps = std::min(laps, cost->TicketCost ? cost->TicketNow() / cost->TicketCost + paid : 0);
  else if (node && _questManager->TakesPlay())
    laps = std::min(laps, NodePlays::Of(*node).left + paid);
  if (laps != UINT32_MAX) return laps;
  Log::Error("スタミナエラー：通常クエストに挑戦する際の消費スタミナが0です。");
  return 0;
}

void LapOverlay::ShowLap() {
  LapTally tally;
  tally.Load();
  std::uint32_t lap = std::min(tally.LapCount, MostLapsShown);
  _lapCountText->text = Format("{0}{1}周目", lap, lap < tally.LapCount ? "+" : "");

  std::uint32_t limit = VeldenManager::state->quests->maxAutoLaps;
  std::uint32_t remaining = std::max(PayableLaps(), 1u) - 1;
  if (limit == Common::Define::AutoLapUnlimited) {
    _isLastLap = false;
    _lapsLeftText->text = remaining ? Format("あと{0}{1}周可能", std::min(remaining, MostRemainingLapsShown),
                                             remaining > MostRemainingLapsShown ? "+" : "")
                                    : String("この周が最後です");
    return;
  }
  remaining = std::min(remaining, limit - std::min(lap, limit));
  _isLastLap = remaining == 0;
  _lapsLeftText->text = _isLastLap ? String("この周で終了") : Format("あと{0}周で終了", remaining);
}

void LapOverlay::ShowStatus() const {
  QuestStamina stamina = QuestStamina::Now();
  _staminaRecoverTimeText->text = GameHeader::CountdownText(stamina.secondsToNext);
  _staminaText->text = GameHeader::StaminaText(stamina);
  GameHeader::ShowLevel(*_levelText, *_expSlider);
  _questOrderGauge->Show(*_questManager);
}

// ---- its controls

void LapOverlay::ExplainBackKey() {
  if (_longPressButton->IsDown || IsStopping()) return;
  SetGauge(0);
  Tell("Auto周回", "Auto周回中は、戻れません。\nやめるときは、画面のまんなかを長押ししてください。");
}

void LapOverlay::OnClickCheckRewardButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!LapSummaryModal::Current()) OpenSummary();
}

Ptr<LapSummaryModal> LapOverlay::OpenSummary() const {
  auto* summary = Templates::Create<LapSummaryModal>(LapSummaryModal::PREFAB);
  summary->Open(*_quest);
  return summary;
}

void LapOverlay::SetUpStopButton() {
  constexpr float GaugePerRepeat = 0.2f;
  auto on = [this](Event<>& event, Action<> action) {
    event.Add(Guard(this, [this, action] {
      if (!IsStopping()) action();
    }));
  };
  auto emptyGaugeWith = [this](std::int32_t sound) {
    return [this, sound] {
      PlaySe(sound);
      SetGauge(0);
    };
  };
  LongPressButton& button = *_longPressButton;
  on(button.onPointerDownEvent, emptyGaugeWith(Se::SND_SYSTEM_CURSOR));
  on(button.onPointerUpEvent, emptyGaugeWith(Se::SND_SYSTEM_CANCEL));
  on(button.onCancelEvent, [this] { SetGauge(0); });
  on(button.onLongPressStart, [this] { SetGauge(0); });
  on(button.onLongPress, [this] { SetGauge(_fillAtlasImage->fillAmount + GaugePerRepeat); });
  on(button.onLongPressEnd, [this] { StartTask(StopByHand()); });
  button.SetLongPressEndCheck([this] { return _fillAtlasImage->fillAmount >= 1; });
}

void LapOverlay::SetGauge(float amount) {
  _fillAtlasImage->fillAmount = _longPressButton->IsDisabled ? 0 : std::min(amount, 1.f);
}

void LapOverlay::EnableStopButton(bool isEnabled) {
  _longPressButton->IsDisabled = !isEnabled;
  SetGauge(0);
}

// ---- the end

Task LapOverlay::StopByHand() {
  _isStopping = true;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _longPressGaugeAnimator->SetTrigger("GuageMax");
  do co_await NextFrame();
  while (!_longPressGaugeAnimator->IsIn("Wait"));
  PlaySe(Se::SND_SYSTEM_CANCEL);
  EndLaps(AS_ASKED);
}

void LapOverlay::EndLaps(EndType endType) {
  using Summary = LapSummaryModal;
  _isStopping = true;
  if (std::exchange(_isOver, true)) return;

  auto tally = New<LapTally>();
  tally->Load();
  if (tally->HasGains()) {
    if (auto summary = Summary::Current())
      summary->Rebuild(New<LapTally>(*tally));
    else
      OpenSummary();
  }
  tally->EndLaps();
  tally->Save(/*tellsScreens=*/false);

  if (endType == AS_ASKED) {
    EndAutoMode();
    return;
  }
  StartTask(TellOfEnd());
}

Task LapOverlay::TellOfEnd() {
  auto node = _questManager->CurrentNode();
  String reason = node && !node->IsOpenNode() ? "開催期間が終了したため" : "再戦できないクエストのため";
  co_await TellAndWait("Auto周回", reason + "、\nAuto周回を停止しました。", Se::SND_SYSTEM_CURSOR, {});
  EndAutoMode();
}

void LapOverlay::EndAutoMode() {
  _eco.reset();
  if (World::Current().activeScene().name == SceneName::Battle && BattleCommon::BattleConductor)
    BattleCommon::BattleConductor->EndLaps();
  _questManager->IsAutoLap = false;
  gameObject().Destroy();
}

const DoorWay lapOverlay(RaiseLapOverlay, [] { LapOverlay::ShowForLap(); });

}  // namespace velden
