#include "modes/raid/result/result_calls.h"

#include "api/shared/refresh.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/user/parts_changed_by_rewards.h"
#include "frame/popups/loading_holds.h"
#include "net/web_request_manager.h"
#include "state/economy/new_belongings.h"
#include "state/modes/tower_common.h"

namespace velden {

TaskOf<RaidDefeat> FetchRaidDefeat(Ref<OutputRaidBattleEnd> battle) {
  String tower = TowerCommon::CurrentTowerId();
  auto rank = RaidRequest::DefeatRank(tower);
  if (battle && battle->Damage) {  // the player dealt the last blow, and that answer already contained the reward
    bool isWhole = co_await WebRequestManager::RunInOrder({rank});
    co_return RaidDefeat{.battle = battle, .rank = rank.Answer(), .isWhole = isWhole};
  }
  auto reward = RaidRequest::ReceiveDefeatReward(tower);
  List<Ref<AnyCall>> calls{RaidRequest::RaidResources({.MasterTowerId = tower, .Group = true}), reward, rank};
  NewBelongings news;
  auto outcome = co_await SendAction(calls, Refresh().Resources(PartsChangedByRewards));
  co_return RaidDefeat{.battle = battle,
                       .reward = reward.Answer(),
                       .rank = rank.Answer(),
                       .isWhole = outcome.kind != ActionOutcome::FAILED,
                       .overflows = reward.Answer() && news.HaveOverflowed(RewardsIn(*reward.Answer()))};
}

TaskOf<bool> MarkRaidResultAsSeen() {
  LoadingHold loading;
  RunOutcome outcome = co_await WebRequestManager::RunInOrder({RaidRequest::MarkResultAsSeen()});
  co_return !outcome.leadsToTitle;
}

}  // namespace velden
