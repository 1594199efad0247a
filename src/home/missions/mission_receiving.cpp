// Receiving on the missions' screen: one row, or all that are listed.
#include "api/mission/game_mission_request.h"
#include "api/mission/missions.h"
#include "api/user/user_request.h"
#include "economy/new_belongings.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/spend.h"
#include "frame/screens/sub_screen.h"
#include "frame/state/velden_manager.h"
#include "home/items/item_get_modal.h"
#include "home/missions/mission_info.h"
#include "home/missions/mission_screen.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {
namespace {

// The held amounts grow at once.
GameMissionRequest::RewardCallback KeepRewardsIn(const List<Ref<CommonAllItem>>& rewardList) {
  return [rewardList](auto& rewards) { rewardList.AddRange(GameMissionCommon::ConvertRewardItems(rewards, true)); };
}

}  // namespace

void GameMissionMainController::Receive(const Ref<CommonGameMissionRecord>& mission) { StartTask(ReceiveOne(mission)); }

Task GameMissionMainController::ReceiveOne(Ref<CommonGameMissionRecord> mission) {
  GameMissionRequest request;
  auto call = request.MissionRewardRequest(_tabType, mission->Id, KeepRewardsIn(_manager->RewardList));
  if (!co_await SendReceive(call, request.MissionListRequest(), {mission})) co_return;
  if (_manager->RewardList.Count() > 0) co_await ShowRewardList();
}

Task GameMissionMainController::OnClickedAllReceiveBtn() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  Array<String> ids = GameMissionCommon::ConvertRequestRewardMissionIdArray(_gameMsnContentList);
  Missions missions(MissionsOfTab().ToArray());
  missions.RemoveAll([&](auto& mission) { return !ids.Contains(mission->Id); });

  GameMissionRequest request;
  auto call = request.MissionMultiRewardRequest(_tabType, ids, KeepRewardsIn(_manager->RewardList));
  if (!co_await SendReceive(call, request.MissionListCategoryRequest(_tabType), missions)) co_return;
  if (_manager->RewardList.Count() > 0 || _tabType == EnumGameMissionType::LIMITED) co_await ShowRewardList();
}

TaskOf<bool> GameMissionMainController::SendReceive(Ref<RequestTask> call, Ref<RequestTask> listCall,
                                                    Missions missions) {
  SaveScrlPos();
  _manager->RewardList.Clear();
  VeldenManager::state->rewardsAreMissing.Write();  // also where the answer is lost
  const LimitedMissionInfo& terms = *VeldenManager::state->LimitedMissionList;
  String termId = terms.GetTabId(_limitedTabIdx);
  UserRequest user;
  Ref<RequestTask> profileCall = user.UserProfileRequest();
  NewBelongings news;
  bool isReceived = co_await Spend(this, {call}, Refresh().Then(listCall).Then(profileCall));
  if (isReceived)
    for (auto& mission : missions) mission->IsReceive = true;  // where the list has not come, these are still shown
  // The new list lacks terms that have ended, and may be another day's.
  _limitedTabIdx = terms.IndexOf(termId);
  NoteEndTimes();
  SetupBanner();
  SetTrophyCount(user.UserProfileResult());
  if (!isReceived) co_await ShowReceived(news.SinceThen());  // though the answer was lost
  co_return isReceived;
}

Task GameMissionMainController::ShowRewardList() {
  SubScreen<ItemGetModalController> modal(ItemGetModalController::PREFAB);
  modal->Init(_manager->RewardList, {}, false, ItemGetModalController::MODAL_TYPE::GAME_MISSION);
  co_await modal.Closed();
}

}  // namespace velden
