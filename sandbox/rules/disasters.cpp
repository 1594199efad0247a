// What a disaster's certificates earn, and which other quests bring some.
#include "sandbox/rules/disasters.h"

#include "api/quest/events.h"
#include "basics/define.h"
#include "master/quests/disaster_quests.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/rule.h"
#include "state/quest/event_effects.h"

namespace velden::sandbox {
namespace {

using Reference = MasterEventDragonHeavenDisasterReferenceQuestInfoRecord;

template <class Reward>
Reward RewardView(const DisasterReward& reward) {
  return {.PointValue = reward.certificates, .RewardsArray = ItemViews(reward.items)};
}

bool RefersTo(const Reference& reference, EnumQuestCategory category, const String& nodeId) {
  CommonEventTargetQuestInfo target{reference.NodeAndGroupCategory, reference.NodeAndGroupId};
  return EventEffects::CoversNode(category, nodeId, {New<CommonEventTargetQuestInfo>(target)});
}

// From the opening of its first node until the last one closes.
TimeWindow WindowOfReference(const Reference& reference) {
  if (!reference.NodeAndGroupCategory) {
    auto tower = MasterTower::Instance().Get(reference.TowerId);
    return {tower->Start, tower->End};
  }
  TimeWindow window;
  for (auto category = EnumQuestCategory::STORY_QUEST; category < EnumQuestCategory::MAX;
       category = static_cast<EnumQuestCategory>(Number(category) + 1))
    for (auto& node : QuestFamily::Of(category).GetNodes()) {
      if (!RefersTo(reference, category, node->Id)) continue;
      TimeWindow open = WindowOf(category, *node);
      window = window.start ? TimeWindow{std::min(window.start, open.start), std::max(window.end, open.end)} : open;
    }
  return window;
}

const Disaster& ListedDisaster(const Player& player, const String& eventId) {
  const Disaster* disaster = FindDisaster(eventId);
  Require(disaster && IsDisasterListed(*disaster) && IsContentOpen(player, Common::Define::DisasterContentOpenKey),
          "イベントの開催期間が終了しています。");
  return *disaster;
}

// Other quests bring certificates from its announcement to its end, so that the player can prepare.
TimeWindow CountingWindow(const Disaster& disaster) {
  NodeDates dates = DatesOf(disaster);
  return {dates.announced, dates.open.end};
}

bool CanEarnCertificates(const Player& player, const Disaster& disaster) {
  constexpr auto Category = EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  return CountingWindow(disaster).Contains(Now()) && IsContentOpen(player, Common::Define::DisasterContentOpenKey) &&
         IsUnlocked(player, Category, *QuestFamily::Of(Category).GetNode(disaster.id));
}

}  // namespace

CommonEventDisasterInfo DisasterInfoOf(const String& eventId) {
  const Disaster* disaster = FindDisaster(eventId);
  if (!disaster) return {};
  CommonEventDisasterInfo info{.TargetEventPointId = disaster->certificateId,
                               .TargetSubjugationId = disaster->requestId,
                               .TargetNodeIdsArray = {disaster->id},
                               .LoopPointRewardInfo = New<CommonEventLoopPointRewardContent>(
                                   RewardView<CommonEventLoopPointRewardContent>(disaster->repeated))};
  auto limits = List<std::uint32_t>::Empty();
  for (auto& step : disaster->steps) {
    if (disaster->BringsRequest(step)) limits.Add(step.certificates);
    Append(info.AccumulatePointRewardListArray, RewardView<CommonEventAccumulatePointRewardContent>(step));
  }
  info.PointLimitThresholdArray = limits.ToArray();
  TimeWindow counts = CountingWindow(*disaster);
  for (auto& row : RowsOrNone<MasterEventDragonHeavenDisasterReferenceQuestInfo>(disaster->id)) {
    TimeWindow window = WindowOfReference(*row);
    if (counts.HasEnded(Now())) window.end = std::min(window.end, counts.end);
    Append(info.ReferenceQuestInfosArray,
           {row->Idx, row->NodeAndGroupCategory, row->NodeAndGroupId, row->TowerId, window.start, window.end});
  }
  return info;
}

Items CertificatesFor(const Player& player, const QuestRow& quest) {
  constexpr std::uint32_t OfAWin = 5;
  Items certificates;
  if (quest.QuestType != EnumQuestType::BATTLE) return certificates;
  for (const Disaster& disaster : Disasters())
    if (CanEarnCertificates(player, disaster) &&
        RowsOrNone<MasterEventDragonHeavenDisasterReferenceQuestInfo>(disaster.id).Any([&](auto& reference) {
          return RefersTo(*reference, quest.Category, quest.MasterQuestNodeId);
        }))
      certificates.push_back({EnumItemType::EVENT_POINT, disaster.certificateId, OfAWin});
  return certificates;
}

VELDEN_RULE(EventDisasterRewardInfo) {
  const Disaster& disaster = ListedDisaster(player, in.MasterEventBaseId);
  const DisasterRun& run = FindOrAddRun(player, disaster);
  std::uint32_t index = 0;
  for (auto& step : disaster.steps)
    Append(out.PointAccumulateRewardListArray, RewardView<CommonEventDisasterAccumulatePointRewardContent>(step))
        .IsReceived = index++ < run.steps;
  *out.PointLoopRewardInfo = RewardView<CommonEventDisasterLoopPointRewardContent>(disaster.repeated);
  out.PointLoopRewardInfo->ReceiveCount = run.repeats;
}

VELDEN_RULE(EventDisasterPointRewardReceive) {
  const Disaster& disaster = ListedDisaster(player, in.MasterEventBaseId);
  DueDisasterRewards due = TakeDueRewards(player, disaster, FindOrAddRun(player, disaster));
  player.Give(due.items);
  out.AccumulateReceiveListArray = List<std::uint32_t>(due.steps).ToArray();
  out.LoopReceiveCount = due.repeats;
}

}  // namespace velden::sandbox
