#include "modes/disaster/point_rewards.h"

#include "api/quest/events.h"
#include "basics/children.h"
#include "basics/utility.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/day_change.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "modes/disaster/disaster_band.h"
#include "modes/disaster/point_rewards_modal.h"
#include "modes/disaster/released_quest_modal.h"
#include "net/call.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_nodes.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(DisasterGauge)
VELDEN_COMPONENT(GaugeGoalLabel, "LabelTargetController")
VELDEN_COMPONENT(GaugeEndStar, "TargetStarController")

// ---- the gauge

void GaugeGoalLabel::Set(const String& text, std::uint32_t points) const {
  constexpr std::uint32_t Quest = 0xFFF070, Other = 0xFFFFFF;
  _atlas->color = Utility::ColorFromRgb(text == "討伐解禁" ? Quest : Other);
  _text->text = text;
  _numText->text = ToText(points);
}

void GaugeGoalLabel::PlaceAt(float x, float end) const {
  transform().anchoredPosition.x = x;
  _atlas->transform().anchoredPosition.x += std::min(0.f, end - x - transform().Size().x);
}

void DisasterGauge::Set(const Ref<QuestNodeInfo>& node) {
  auto event = Disaster::EventOfNode(node->NodeInfo->Id);
  gameObject().SetActive(bool(event));
  if (!event) return;
  const CommonEventDisasterInfo& info = *event->Record;
  std::uint32_t points = Disaster::PointsOf(info);
  DisasterBand band = DisasterBand::WholeTrack(info, points);
  bool isLoop = band.reward == DisasterBand::Reward::LOOP;

  _gaugeBar->color = Utility::ColorFromRgb(band.color);
  _gaugeBar->transform().sizeDelta.x = band.FractionAt(static_cast<float>(band.end)) * _goalArea->transform.sizeDelta.x;
  _icon.Load(_pointIcon, ResourceCommon::GetItemIconPath(EnumItemType::EVENT_POINT, info.TargetEventPointId));
  _pointCountText->text = Format("{0}/{1}", points, band.upper);
  _repeatedRewardText->gameObject().SetActive(isLoop && band.upper > band.lower);
  _repeatedRewardText->text =
      Format("全報酬入手後報酬（{0}ごと）",
             ResourceCommon::AmountText(EnumItemType::EVENT_POINT, info.TargetEventPointId, band.upper - band.lower));
  _endStar->PlayAnimation(isLoop ? "Reached" : "Ahead");
  DestroyChildren(*_goalArea);
  if (!isLoop) ShowGoals(info, points, band.upper);
}

// At two heights in turn, so that neighbors don't cover each other.
void DisasterGauge::ShowGoals(const CommonEventDisasterInfo& event, std::uint32_t points, std::uint64_t last) const {
  auto& thresholds = event.PointLimitThresholdArray;
  float end = _goalArea->transform.sizeDelta.x;
  for (int i = 0; i < thresholds.Count(); ++i) {
    if (points >= thresholds[i]) continue;
    auto* label = (i % 2 ? _highGoalLabel : _lowGoalLabel).Create(_goalArea.get());
    label->PlaceAt(static_cast<float>(thresholds[i]) / static_cast<float>(last) * end, end);
    label->gameObject().SetSiblingIndex(0);
    label->Set("受注+1", thresholds[i]);
  }
}

// ---- when the list opens

TaskOf<RunOutcome> ReceivePointRewards(Ref<QuestNodeInfo> node) {
  auto event = Disaster::EventOfNode(node->NodeInfo->Id);
  if (!event) {
    Log::Error("DisasterInfo is Null !!!");
    co_return RunOutcome{};
  }
  if (TellIfNewDay()) co_return RunOutcome{.leadsToTitle = true};  // an ended event's rewards are in the present box
  CallOutcome<OutputEventDisasterPointRewardReceive> received;
  std::uint32_t points = Disaster::PointsOf(*event->Record);
  {
    LoadingHold loading;
    received = co_await Send(MakeCall<OutputEventDisasterPointRewardReceive>(
        InputEventDisasterPointRewardReceive{event->MasterEventBaseId}));
    if (!received) co_return received;
  }
  if (std::uint32_t* before = Disaster::state->ReceivedUpTo.Find(event->MasterEventBaseId))
    AddLostRewards(*received.answer, *event->Record, *before, points);
  Disaster::state->ReceivedUpTo[event->MasterEventBaseId] = points;
  auto rewards = ReceivedRewards(*event->Record, *received.answer);
  if (!rewards.Count()) co_return RunOutcome{};
  SubScreen<DisasterPointRewardsModal> modal(DisasterPointRewardsModal::PREFAB);
  modal->OpenWithReceived(node, rewards);
  co_await modal.Closed();
  std::uint32_t refreshed = Disaster::PointsOf(*event->Record);  // more than `points` if the last refresh had failed
  Disaster::state->ReceivedUpTo[event->MasterEventBaseId] = std::max(points, refreshed);
  co_return RunOutcome{.isDone = true};
}

Task AnnounceReleasedQuests(Ref<QuestNodeInfo> node) {
  List<String> quests = Disaster::QuestsToAnnounce(node);
  if (!quests.Count()) co_return;
  SubScreen<ReleasedQuestModal> modal(ReleasedQuestModal::PREFAB);
  modal->Open(quests);
  co_await modal.Closed();
  for (auto& quest : quests) Disaster::MarkAsAnnounced(*node, quest);
}

}  // namespace velden
