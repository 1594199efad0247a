#include "modes/arena/rankings/top_hundred_rewards.h"

#include "api/arena/arena_request.h"
#include "api/arena/ranking_calls.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "master/arena/arena_quests.h"
#include "master/rows_or_none.h"
#include "modes/arena/arena_howto.h"
#include "modes/arena/rankings/past_tournaments.h"
#include "modes/arena/rankings/top_hundred.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(TopHundredRewardsScreen, "CanvasBattleArenaTopRankingRewardController")

void TopHundredRewardsScreen::Initialize() {
  OnClick(_pastButton, &TopHundredRewardsScreen::OpenPastRankings);
  OnClick(_helpButton, [] { ArenaHowTo::ExplainTopRanking(); });
}

Task TopHundredRewardsScreen::Load(String nodeId) {
  auto node = BattleArenaCommon::FindTournament(nodeId);
  _dateText->text = node ? MonthText("{0}年{1}月", node->NodeInfo->StartDate) : "";
  auto row = RowOf<MasterQuestBattleArenaNode>(nodeId);
  _questTitle->text = row ? row->DisplayName : "";

  auto rewards = co_await SendOrClose(ArenaRequest::RankingRewards(nodeId));
  if (!rewards) co_return;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  auto& topHundredReward = rewards->RankingTopRewardInfo;
  bool hasEmblem = topHundredReward && topHundredReward->RewardListArray.Length();
  _emblemThumbnail->gameObject().SetActive(hasEmblem);
  if (hasEmblem) _emblemThumbnail->Set(topHundredReward->RewardListArray[0]->ItemId, /*hasNoDetails=*/false);
}

Task TopHundredRewardsScreen::OpenPastRankings() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<PastTournamentsScreen> past(PastTournamentsScreen::PREFAB, {.opener = &gameObject()});
  co_await past.Closed();
}

}  // namespace velden
