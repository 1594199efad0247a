#include "modes/arena/parts/league_rows.h"

#include "engine/objects/templates.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/league_style.h"

namespace velden {

VELDEN_COMPONENT(LeagueRankRow)
VELDEN_COMPONENT(LeagueRankChange)
VELDEN_COMPONENT(NamedLeagueRankRow)

namespace {

String RankNumber(std::uint32_t rank) { return rank ? ToText(rank) : "------"; }
String PlaceText(std::uint32_t rank) { return RankNumber(rank) + "位"; }

}  // namespace

void LeagueRankRow::Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount,
                        std::uint32_t damage) {
  bool hasLeague = league != EnumQuestBattleArenaDifficulty::NONE;
  _leagueSprite.Load(_leagueImage, LeagueStyle::Of(league).icon);
  _leagueRankText->text = PlaceText(rank);
  _turnCountText->text = hasLeague ? ToText(turnCount) : "---";
  _damageText->text = hasLeague ? ToText(damage) : "------";
}

void LeagueRankChange::Set(EnumQuestBattleArenaDifficulty league, std::uint32_t beforeRank, std::uint32_t afterRank) {
  _leagueSprite.Load(_leagueImage, LeagueStyle::Of(league).icon);
  _leagueRankText->text = RankNumber(afterRank);
  _leagueBeforeRankText->text = PlaceText(beforeRank);
  _leagueAfterRankText->text = _leagueAfterRank2Text->text = PlaceText(afterRank);
}

void NamedLeagueRankRow::Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount,
                             std::uint32_t damage) {
  LeagueRankRow::Set(league, rank, turnCount, damage);
  _leagueNameText->text = LeagueStyle::Of(league).name;
}

}  // namespace velden
