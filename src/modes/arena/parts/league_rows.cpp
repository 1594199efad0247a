#include "modes/arena/parts/league_rows.h"

#include "engine/objects/templates.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/league_look.h"

namespace velden {

VELDEN_COMPONENT(LeagueRankRow)
VELDEN_COMPONENT(LeagueRankChange)
VELDEN_COMPONENT(NamedLeagueRankRow)

namespace {

String RankNumber(std::uint32_t rank) { return rank ? ToText(rank) : "------"; }
String RankPlace(std::uint32_t rank) { return RankNumber(rank) + "位"; }

}  // namespace

void LeagueRankRow::Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount,
                        std::uint32_t damage) {
  bool hasLeague = league != EnumQuestBattleArenaDifficulty::NONE;
  _leagueSprite.Load(_leagueImage, LeagueLook::Of(league).icon);
  _leagueRankText->text = RankPlace(rank);
  _turnCountText->text = hasLeague ? ToText(turnCount) : "---";
  _damageText->text = hasLeague ? ToText(damage) : "------";
}

void LeagueRankChange::Set(EnumQuestBattleArenaDifficulty league, std::uint32_t beforeRank, std::uint32_t afterRank) {
  _leagueSprite.Load(_leagueImage, LeagueLook::Of(league).icon);
  _leagueRankText->text = RankNumber(afterRank);
  _leagueBeforeRankText->text = RankPlace(beforeRank);
  _leagueAfterRankText->text = _leagueAfterRank2Text->text = RankPlace(afterRank);
}

void NamedLeagueRankRow::Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount,
                             std::uint32_t damage) {
  LeagueRankRow::Set(league, rank, turnCount, damage);
  _leagueNameText->text = LeagueLook::Of(league).name;
}

}  // namespace velden
