#include "home/screen/disaster_block.h"

#include <cmath>

#include "api/quest/events.h"
#include "api/quest/quest_list.h"
#include "basics/define.h"
#include "basics/utility.h"
#include "engine/assets/shipped.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/space/particle_system.h"
#include "engine/ui/text_element.h"
#include "frame/platform/web_view_manager.h"
#include "frame/scenes/fade.h"
#include "frame/sprites/atlas_image.h"
#include "master/enums/items.h"
#include "master/quests/event_points.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/content_release.h"
#include "state/modes/disaster.h"
#include "state/modes/node_plays.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(HomeDisasterBlock)

namespace {

bool IsDisasterReleased() { return ContentRelease::IsOpen(Common::Define::DisasterContentOpenKey); }

Ref<QuestNodeInfo> NodeOf(const RunningDisaster& event) {  // null: there is none
  for (auto& category : VeldenManager::state->quests->disasterQuestList)
    if (!category->NodeList.IsNullOrEmpty() && event.HasNode(category->NodeList[0]->NodeInfo->Id))
      return category->NodeList[0];
  return nullptr;
}

// An event is shown before its quests open, and for a while after they have closed.
bool CanBeFought(const RunningDisaster& event) {
  auto node = NodeOf(event);
  return node && node->IsOpenNode();
}

}  // namespace

void HomeDisasterBlock::Created() {
  OnClick(_infoChangeButton, &HomeDisasterBlock::ShowNextEvent);
  OnClick(_infoButton, &HomeDisasterBlock::OpenDisaster);
  OnClick(_gaugeButton, &HomeDisasterBlock::OpenDisaster);
}

// ---- the block

void HomeDisasterBlock::ShowEvent(bool isArrival) {
  _gaugeFilling.Stop();
  ShowBackground(/*isBurning=*/false);
  SetBlockVisible(false);
  if (!Disaster::IsHeld()) return;
  Disaster::RefreshEvents();
  auto events = Disaster::RunningEvents();
  if (events.Count() == 0) return;
  SetBlockVisible(true);
  _infoChangeButton->gameObject().SetActive(events.Count() > 1);

  int& index = _eventIndex;
  if (isArrival) {
    index = events.FindIndex([](auto& event) { return event->MasterEventBaseId == Disaster::state->ShownEventId; });
    if (index < 0) index = events.FindIndex([](auto& event) { return CanBeFought(*event); });
    Disaster::SnapshotPoints();
  }
  if (index < 0 || index >= events.Count()) index = 0;
  _event = events[index];
  Disaster::state->ShownEventId = _event->MasterEventBaseId;

  auto row = MasterEventBase::Instance().Find(_event->MasterEventBaseId);
  _infoText->text = row ? row->DisplayName : "";
  _infoNumText->text = "";
  if (auto node = NodeOf(*_event)) ShowPlays(*node);
  _pointSprite.Load(_pointIcon,
                    ResourceCommon::GetItemIconPath(EnumItemType::EVENT_POINT, _event->Record->TargetEventPointId));
  ShowRequestGauge(Disaster::NewPoints(_event->MasterEventBaseId));
}

void HomeDisasterBlock::MakeRoomForBeginnerMissions(bool areShown) {
  constexpr float Lowest = 438, BeginnerHeight = 118;
  _disasterBlock->transform.anchoredPosition.y = Lowest + (areShown ? BeginnerHeight : 0);
}

void HomeDisasterBlock::SetBlockVisible(bool isShown) {
  _disasterBlock->SetActive(isShown);
  _eventNameBlock->SetActive(isShown);
  _infoButton->gameObject().SetActive(isShown && IsDisasterReleased());
}

void HomeDisasterBlock::ShowBackground(bool isBurning) {
  _background->SetActive(!isBurning);
  _disasterRays->SetActive(isBurning);
  _disasterFire->SetActive(isBurning);
}

void HomeDisasterBlock::ShowPlays(const QuestNodeInfo& node) {
  std::uint32_t count = NodePlays::Of(node).left;
  bool isPreparing = Disaster::IsAnnouncedNode(node.NodeInfo->Id), isOver = node.IsClosedButListed();
  bool canPlay = count != 0 && !isPreparing && !isOver;
  if (canPlay) _infoNumText->text = Format("{0}", count);
  _playsBlock->SetActive(canPlay);
  _descriptionText->gameObject().SetActive(!canPlay);
  _descriptionText->text = isOver ? "終了" : "集めて挑戦";
  // The template's own atlas is already in memory; the bundle's copy would be decoded in addition.
  _disasterButtonPicture->SetSprite(Shipped::GetSprite(isPreparing ? "UI/Home/Atlas/btn_main_dragon_empty_pre"
                                                                   : "UI/Home/Atlas/btn_main_dragon_empty"));
  _disasterButtonPicture->gameObject().SetActive(true);
  ShowBackground(/*isBurning=*/!isPreparing);
}

void HomeDisasterBlock::ShowNextEvent() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ++_eventIndex;
  ShowEvent(/*isArrival=*/false);
}

void HomeDisasterBlock::OpenDisaster() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto node = NodeOf(*_event);
  String path = node ? "dragonheavendisaster?nodeid=" + node->NodeInfo->Id : "";
  WebViewManager::OpenLink(String(WebViewManager::AppSchemeName) + "://" + path,
                           /*isFromBanner=*/true);
}

// ---- the gauge

void HomeDisasterBlock::ShowRequestGauge(std::uint32_t newPoints) {
  const CommonEventDisasterInfo& info = *_event->Record;
  std::uint32_t points = Disaster::PointsOf(info);
  _band = DisasterBand::Of(info, points, newPoints);
  _gaugeBar->color = Utility::ColorFromRgb(_band.color);
  if (_band.reward == DisasterBand::Reward::SUBJUGATION_REQUEST)
    _rewardSprite.Load(_rewardAtlas,
                       ResourceCommon::GetItemIconPath(EnumItemType::SUBJUGATION_REQUEST, info.TargetSubjugationId));
  else if (_band.reward == DisasterBand::Reward::STAR)
    _rewardSprite.Load(_rewardAtlas, "UI/Home/Atlas/ico_certificate_star");
  _pointNumText->text = Format("{0}", points);
  _pointMinText->text = Format("{0}", _band.lower);
  _pointMaxText->text = Format("{0}", _band.upper);
  SetGauge(*_subjugationGaugeUnderBar, static_cast<float>(_band.end));

  if (newPoints != 0 && !Disaster::WereNewPointsShown(_event->MasterEventBaseId))
    _gaugeFilling = StartTask(FillGauge());
  else
    ShowFinalGauge();
}

// The bar begins slowly and keeps accelerating.
Task HomeDisasterBlock::FillGauge() {
  constexpr float PointsInFirstSecond = 54, HumAfterSeconds = 1;
  auto start = static_cast<float>(_band.start),
       goal = static_cast<float>(std::min(_band.end, _band.upper - _band.lower));
  Disaster::MarkNewPointsShown(_event->MasterEventBaseId);
  AnimateButton("AddGauge");
  _gaugeBlock->SetActive(true);
  _gaugeEffectBlock->SetActive(true);
  SetParticleAlpha(1);
  SetGauge(*_gaugeBar, start);
  co_await NextFrame();
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();
  PlaySe(Se::SND_SYSTEM_DHD_LIGHTEFFECT_START);
  std::optional<SoundHold> hum;
  for (float seconds = 0, value = start; value < goal; co_await NextFrame()) {
    SetGauge(*_gaugeBar, value);
    if (!FadeInOut::Instance()->IsFadingOrCovered()) seconds += World::Current().deltaTime;
    value = start + PointsInFirstSecond * std::pow(seconds, 4.0f);
    if (!hum && seconds >= HumAfterSeconds)
      hum.emplace(Audio::SystemSoundPlayer(), Se::SND_SYSTEM_DHD_LIGHTEFFECT_LOOP);
  }
  if (_band.isReached) PlaySe(Se::SND_SYSTEM_DHD_BUTTON_APPEAR);
  ShowFinalGauge();
}

// A reward that has been reached replaces the gauge by its button.
void HomeDisasterBlock::ShowFinalGauge() {
  SetGauge(*_gaugeBar, static_cast<float>(_band.end));
  SetParticleAlpha(0);
  _gaugeEffectBlock->SetActive(false);
  _gaugeBlock->SetActive(!_band.isReached);
  _gaugeButton->interactable = IsDisasterReleased();
  AnimateButton(_band.isReached ? "BtnAppear" : "BtnDisappear");
}

void HomeDisasterBlock::SetGauge(Image& bar, float value) const {
  bar.transform().sizeDelta.x = _band.FractionAt(value) * GaugeWidthMax;
}

void HomeDisasterBlock::SetParticleAlpha(float alpha) {
  _gaugeParticle->color = _gaugeBar->color;
  _gaugeParticle->color->a = alpha;
  _gaugeParticleSmall->color->a = alpha;
}

void HomeDisasterBlock::AnimateButton(const String& trigger) {
  _gaugeButtonAnimator->ResetTriggers();
  _gaugeButtonAnimator->SetTrigger(trigger);
}

}  // namespace velden
