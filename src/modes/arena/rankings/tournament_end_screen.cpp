#include "modes/arena/rankings/tournament_end_screen.h"

#include "api/quest/quest_list.h"
#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/league_style.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(FinalScoreCard, "CanvasBattleArenaFinalRankingController")
VELDEN_COMPONENT(TournamentEndScreen, "BattleArenaFinalController")

void FinalScoreCard::Set(const ArenaStanding& mine) {
  _score->Set(mine.Score, mine.Rank, mine.RankingMax, /*hidesZero=*/false);
  _score->ShowClassName("");
  _emblem.Load(_leagueImage, LeagueStyle::Of(mine.Difficulty).icon);
}

void TournamentEndScreen::Created() {
  OnClick(_closeButton, [this] { OpenList::Leave(gameObject()); });
}

void TournamentEndScreen::Set(const Ref<QuestNodeInfo>& node, const ArenaStanding& mine) {
  const String& id = node->NodeInfo->Id;
  auto league = static_cast<EnumQuestBattleArenaDifficulty>(mine.Difficulty);
  bool isRanked = BattleArenaCommon::IsLeagueRanked(id, league), isOut = BattleArenaCommon::AreResultsOut(id);
  Get<ArenaHeader>()->Set(*node);
  _unrankedScoreCard->gameObject().SetActive(!isRanked);
  _countingRoot->SetActive(isRanked && !isOut);
  _finalPyramid->gameObject().SetActive(isRanked && isOut);
  if (!isRanked)
    _unrankedScoreCard->Set(mine);
  else if (isOut)
    _finalPyramid->Set(ArenaPyramidOf(id, league, mine.Rank, mine.RankingMax, /*isFinal=*/true));
}

}  // namespace velden
