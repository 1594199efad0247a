#include "modes/arena/rankings/top_rewards.h"

#include "api/arena/ranking_calls.h"
#include "api/quest/quest_list.h"
#include "api/shared/shared.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/battle_arena_common.h"
#include "modes/arena/rankings/past_rankings.h"
#include "modes/arena/rankings/top_ranking.h"
#include "net/answer_check.h"
#include "net/request_task.h"
#include "quest/quest_nodes.h"
#include "roster/party/table_lookups.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(CanvasBattleArenaTopRankingRewardController)

void CanvasBattleArenaTopRankingRewardController::Initialize() {
  OnClick(_pastButton, &CanvasBattleArenaTopRankingRewardController::OpenPastRankings);
  OnClick(_helpButton, [] { BattleArenaCommon::OnPressTopRankingDetailButtonAction(); });
}

Task CanvasBattleArenaTopRankingRewardController::Load(String nodeId) {
  auto node = BattleArenaCommon::GetQuestNodeInfo(nodeId);
  _dateText->text = node ? MonthText("{0} {1}月", node->NodeInfo->StartDate) : "";
  auto row = RowOf<MasterQuestBattleArenaNode>(nodeId);
  _questTitle->text = row ? row->DisplayName : "";

  auto request = MakeRequest<OutputQuestBattleArenaRankingReward>(
      InputQuestBattleArenaRankingReward{nodeId}, Guard(this, [this](const auto& answer) {
        CheckWhole(answer->RankingTopRewardInfo);
        _rankingTopRewardInfo = answer->RankingTopRewardInfo;
      }));
  if (!co_await Ask(request)) co_return;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  auto& rewards = _rankingTopRewardInfo->RewardListArray;
  _emblemThumbnail->gameObject().SetActive(rewards.Length());
  if (rewards.Length()) _emblemThumbnail->Set(rewards[0]->ItemId, /*isCloseDetail=*/false);
}

Task CanvasBattleArenaTopRankingRewardController::OpenPastRankings() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<BattleArenaTopRankingListController> past(BattleArenaTopRankingListController::PREFAB,
                                                      {.opener = &gameObject()});
  co_await past.Closed();
}

}  // namespace velden
