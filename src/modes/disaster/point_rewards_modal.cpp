#include "modes/disaster/point_rewards_modal.h"

#include "api/quest/events.h"
#include "api/quest/quest_request.h"
#include "api/shared/item.h"
#include "api/shared/refresh.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "modes/disaster/parts/certificate_rewards.h"
#include "modes/disaster/point_quests_modal.h"
#include "modes/disaster/point_rewards.h"
#include "net/call.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/modes/disaster.h"

namespace velden {

VELDEN_COMPONENT(DisasterRewardList, "DodevoDidivaDisasterRewardVerticalViewController")
VELDEN_COMPONENT(DisasterPointRewardsModal, "DodevoDidivaDisasterCertificationRewardModal")

namespace {

using Row = DisasterRewardRow;
using enum DisasterRewardType;

template <class Rewards>
std::uint32_t PointsOfLast(const Rewards& steps) {
  return steps.IsNullOrEmpty() ? 0 : steps[steps.Count() - 1]->PointValue;
}

std::uint32_t RepeatsUpTo(const CommonEventDisasterInfo& event, std::uint32_t points) {
  std::uint32_t last = PointsOfLast(event.AccumulatePointRewardListArray);
  std::uint32_t step = event.LoopPointRewardInfo ? event.LoopPointRewardInfo->PointValue : 0;
  return step && points > last ? (points - last) / step : 0;
}

}  // namespace

// ---- the rows

DisasterRewards ReceivedRewards(const CommonEventDisasterInfo& event,
                                const OutputEventDisasterPointRewardReceive& answer) {
  constexpr std::uint32_t MostRepeats = 1000;  // that are listed; further ones would only repeat the row
  auto rows = DisasterRewards::Empty();
  auto& steps = event.AccumulatePointRewardListArray;
  std::uint32_t last = PointsOfLast(steps);
  for (std::uint32_t points : answer.AccumulateReceiveListArray)
    if (auto* step = steps.Find([&](auto& each) { return each->PointValue == points; }))
      rows.Add(New<Row>(Row{.PointValue = points,
                            .PointValueMax = last,
                            .ItemList = List<Ref<CommonAllItem>>((*step)->RewardsArray),
                            .IsReceived = true}));
  if (!event.LoopPointRewardInfo) return rows;
  auto repeated = New<Row>(Row{.Type = REPEATED,
                               .PointValue = event.LoopPointRewardInfo->PointValue,
                               .PointValueMax = last,
                               .ItemList = List<Ref<CommonAllItem>>(event.LoopPointRewardInfo->RewardsArray),
                               .IsReceived = true,
                               .ReceivedCount = answer.LoopReceiveCount});
  for (std::uint32_t i = 0; i < std::min(answer.LoopReceiveCount, MostRepeats); ++i) rows.Add(repeated);
  return rows;
}

void AddLostRewards(OutputEventDisasterPointRewardReceive& answer, const CommonEventDisasterInfo& event,
                    std::uint32_t before, std::uint32_t points) {
  if (points <= before) return;
  auto steps = List<std::uint32_t>::Empty();
  for (auto& step : event.AccumulatePointRewardListArray)
    if (before < step->PointValue && step->PointValue <= points &&
        !answer.AccumulateReceiveListArray.Contains(step->PointValue))
      steps.Add(step->PointValue);
  steps.AddRange(answer.AccumulateReceiveListArray);
  answer.AccumulateReceiveListArray = steps.ToArray();
  answer.LoopReceiveCount = std::max(answer.LoopReceiveCount, RepeatsUpTo(event, points) - RepeatsUpTo(event, before));
}

DisasterRewards AllRewards(const OutputEventDisasterRewardInfo& answer) {
  auto rows = DisasterRewards::Empty();
  auto& steps = answer.PointAccumulateRewardListArray;
  std::uint32_t last = PointsOfLast(steps);
  if (auto& loop = answer.PointLoopRewardInfo; loop && loop->PointValue)
    rows.Add(New<Row>(Row{.Type = REPEATED,
                          .PointValue = loop->PointValue,
                          .PointValueMax = last,
                          .ItemList = List<Ref<CommonAllItem>>(loop->RewardsArray),
                          .ReceivedCount = loop->ReceiveCount,
                          .HasStamp = true}));
  for (int i = steps.Count() - 1; i >= 0; --i)
    rows.Add(New<Row>(Row{.PointValue = steps[i]->PointValue,
                          .PointValueMax = last,
                          .ItemList = List<Ref<CommonAllItem>>(steps[i]->RewardsArray),
                          .IsReceived = steps[i]->IsReceived,
                          .HasStamp = true}));
  return rows;
}

// ---- the list

class DisasterRewardCell : public ListCellOf<DisasterReward> {
  void ShowItem(const DisasterReward& reward) override { Get<CertificateRewardRow>()->Set(*reward); }
};

void DisasterRewardList::PrepareCell(GameObject& cell) { cell.GetOrAdd<DisasterRewardCell>(); }

float DisasterRewardList::CellHeightAtIndex(std::int32_t index) {
  constexpr int InOneLine = 5;
  bool hasTwoLines = index >= 0 && index < _itemDataList.Count() && _itemDataList[index]->ItemList.Count() > InOneLine;
  return hasTwoLines ? TwoLinesHeight : OneLineHeight;
}

void DisasterRewardList::ScrollToNextGoal(std::uint32_t points) {
  int row = _itemDataList.Count() - 1;
  if (row < 0) return Log::Error("index overflow !!!");
  while (row > 0 && _itemDataList[row]->PointValue <= points) --row;
  ShowFromIndex(row);
}

void DisasterRewardList::ForEachRow(void (CertificateRewardRow::*action)() const) const {
  for (auto& cell : _cellList) (cell->Get<CertificateRewardRow>()->*action)();
}
void DisasterRewardList::HideStamps() const { ForEachRow(&CertificateRewardRow::HideStamps); }
void DisasterRewardList::StampRewards() const { ForEachRow(&CertificateRewardRow::StampRewards); }

// ---- the modal

void DisasterPointRewardsModal::Initialize() {
  OnClick(_pointQuestsButton, &DisasterPointRewardsModal::OnPointQuestsButtonClicked);
  SetUsualCloseAction();
}

void DisasterPointRewardsModal::OpenFor(const Ref<QuestNodeInfo>& nodeInfo, bool offersQuests) {
  _node = nodeInfo;
  _pointQuestsButton->gameObject().SetActive(offersQuests);
  StartTask(ShowAll());
}

void DisasterPointRewardsModal::OpenWithReceived(const Ref<QuestNodeInfo>& nodeInfo,
                                                 const DisasterRewards& rewardList) {
  _node = nodeInfo;
  _pointQuestsButton->gameObject().SetActive(false);
  StartTask(ShowReceived(rewardList));
}

void DisasterPointRewardsModal::Open(const DisasterRewards& rewards) {
  _gauge->Set(_node);
  _list->Set(rewards);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

// If the rewards can't be fetched, the modal closes.
Task DisasterPointRewardsModal::ShowAll() {
  auto event = Disaster::EventOfNode(_node->NodeInfo->Id);
  if (!event) Log::Error("DisasterInfo is Null !!!");
  DisasterRewards rewards = event ? co_await FetchRewards(event->MasterEventBaseId) : nullptr;
  if (rewards.IsNull()) co_return gameObject().Destroy();
  Open(rewards);
  _list->ScrollToNextGoal(Disaster::PointsOf(*event->Record));
}

TaskOf<DisasterRewards> DisasterPointRewardsModal::FetchRewards(String eventId) const {
  LoadingHold loading;
  auto mayLackLoop = [](const Ref<OutputEventDisasterRewardInfo>& answer) {
    CheckWhole(answer, {"PointLoopRewardInfo"});
  };
  auto rewards =
      co_await Send(MakeCall<OutputEventDisasterRewardInfo>(InputEventDisasterRewardInfo{eventId}, mayLackLoop));
  co_return rewards ? AllRewards(*rewards.answer) : nullptr;
}

// What was received is shown in any case.
Task DisasterPointRewardsModal::ShowReceived(DisasterRewards rewards) {
  constexpr std::int32_t Jingle = 50;
  NewBelongings news;
  Rewards given;
  for (auto& reward : rewards) given.AddAll(reward->ItemList);
  auto* jingles = gameObject().GetOrAdd<StreamPlayer>();
  {
    LoadingHold loading;
    co_await jingles->LoadAndWait("Sound/se/jingle_str/snd_jingle_str_stqr");
    auto outcome = co_await SendAction({QuestRequest::Lists()}, Refresh::AfterReceiving());
    if (outcome.leadsToTitle) co_return;
  }
  _overflowNote->SetActive(news.HaveOverflowed(given));
  Open(rewards);
  _list->HideStamps();
  while (!IsModalOpen()) co_await NextFrame();
  jingles->Request(Jingle);
  _list->StampRewards();
}

Task DisasterPointRewardsModal::OnPointQuestsButtonClicked() {
  using Quests = DisasterPointQuestsModal;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<Quests> quests(Quests::PREFAB);
  quests->OpenFor(_node);
  co_await quests.Closed();
}

}  // namespace velden
