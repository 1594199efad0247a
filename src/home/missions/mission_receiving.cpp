// Receives missions on their screen: one row, or all that are listed.
#include "api/mission/game_mission_request.h"
#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/user/user_request.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/send_change.h"
#include "home/missions/mission_screen.h"
#include "net/web_request_manager.h"
#include "roster/items/items_received_modal.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/economy/rewards.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

static Task ShowRewards(Ref<OutputGameMissionReceive> received) {
  Rewards rewards;
  rewards.AddAll(received->RewardListArray);
  return ShowReceived(rewards, {.overflows = !GameMissionCommon::HaveAllFit(received->RewardListArray)});
}

void MissionScreen::Receive(const Ref<CommonGameMissionRecord>& mission) { StartTask(ReceiveOne(mission)); }

Task MissionScreen::ReceiveOne(Ref<CommonGameMissionRecord> mission) {
  auto received = co_await ReceiveAndRefresh(GameMissionRequest::Receive(_tabType, mission->Id),
                                             GameMissionRequest::Missions(), {mission});
  if (received) co_await ShowRewards(received.answer);
}

Task MissionScreen::OnClickedAllReceiveButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Array<String> ids = GameMissionCommon::ReceivableIds(_rows);
  Missions missions(MissionsOfTab().ToArray());
  missions.RemoveAll([&](auto& mission) { return !ids.Contains(mission->Id); });

  auto received = co_await ReceiveAndRefresh(GameMissionRequest::Receive(_tabType, ids),
                                             GameMissionRequest::MissionsOf(_tabType), missions);
  if (received) co_await ShowRewards(received.answer);
}

auto MissionScreen::ReceiveAndRefresh(Call<OutputGameMissionReceive> call, Ref<AnyCall> listCall, Missions missions)
    -> TaskOf<CallOutcome<OutputGameMissionReceive>> {
  KeepScrollPosition();
  VeldenManager::state->rewardsAreMissing.Mark();  // even if the answer is lost
  const LimitedMissionInfo& terms = *VeldenManager::state->missions->limitedMissions;
  auto term = terms.TermAt(_termIndex);
  auto profile = UserRequest::Profile();
  NewBelongings news;
  auto addToHeld = [](const OutputGameMissionReceive& answer) { GameMissionCommon::AddToHeld(answer.RewardListArray); };
  std::optional<Offer> offer;
  if (_tabType != EnumGameMissionType::REGULAR) offer = Offer{};
  if (term && _tabType == EnumGameMissionType::LIMITED) offer->window = {term->Start, term->End};
  auto received = co_await SendChange(call.OnAnswer(addToHeld), Refresh().Then(listCall).Then(profile), offer);
  if (received)
    for (auto& mission : missions) mission->IsReceived = true;  // they are still shown if the new list didn't come
  // The new list lacks terms that have ended, and may be for another day.
  _termIndex = term ? terms.IndexOf(term->Id) : -1;
  NoteEndTimes();
  ShowTab();
  ShowTrophyCounts(profile.Answer());
  if (!received) {  // though the answer was lost
    Rewards due;
    for (auto& mission : missions) due.AddAll(mission->RewardListArray);
    co_await ShowReceived(news.SinceThen(), {.overflows = news.HaveOverflowed(due)});
  }
  co_return received;
}

}  // namespace velden
