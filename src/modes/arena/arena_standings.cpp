#include "modes/arena/arena_standings.h"

#include "api/quest/arena_ranking.h"
#include "basics/utility.h"
#include "master/arena/arena_rewards.h"
#include "master/rows_or_none.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"

namespace velden {

Ref<ArenaStandings> ArenaStandings::Of(const OutputQuestBattleArenaRankingHeader& answer) {
  auto header = New<ArenaStandings>(answer.HighestOpenLeague);
  for (auto& league : answer.RankingInfosArray)
    header->ByLeague.Add(New<ArenaStanding>(ArenaStanding{
        .Rank = league->Rank,
        .RankingMax = league->RankingMax,
        .Difficulty = league->Difficulty,
        .Score = league->Score,
        .Name = league->Name,
        .UserLevel = league->UserLevel,
        .EmblemId = league->EmblemId,
        .RiderCategoryId = league->RiderCategoryId,
        .TavrinId = league->TavrinId,
    }));
  return header;
}

bool AreRanksPublic(const String& nodeId) {
  auto node = BattleArenaCommon::FindTournament(nodeId);
  return BattleArenaCommon::AreResultsOut(nodeId) ||
         (node && node->IsOpenNode() && BattleArenaCommon::HasRankingBegun(nodeId));
}

PyramidContent ArenaPyramidOf(const String& nodeId, EnumQuestBattleArenaDifficulty league, std::uint32_t rank,
                              std::uint32_t rankedPlayers, bool isFinal) {
  PyramidContent content;
  content.PlayerRank = rank;
  content.MyTopShare = rank ? Utility::RankPerTenThousand(rank, rankedPlayers) : 0;
  auto group = MasterQuestBattleArenaRewardGroup::Instance().FirstWhere([&](auto& row) {
    return row.MasterQuestNodeId == nodeId && row.QuestDifficulty == static_cast<std::uint32_t>(league);
  });
  for (auto& band : RowsOrNone<MasterQuestBattleArenaRankingRewardContent>(group ? group->RewardGroupId : "")) {
    content.ClassTopShares.Add(band->RankLower);
    if (!isFinal && band->RankLower < content.MyTopShare) content.TargetTopShare = band->RankLower;
  }
  if (rank) content.RankClassName = BattleArenaCommon::GetRankingClassName(nodeId, league, content.MyTopShare);
  return content;
}

}  // namespace velden
