#include "ui_parts/arena/league_rows.h"

#include "engine/objects/templates.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/league_look.h"

namespace velden {

VELDEN_COMPONENT(UiParts067Controller)
VELDEN_COMPONENT(UiParts068Controller)
VELDEN_COMPONENT(UIParts069Controller)

namespace {

String RankNumber(std::uint32_t rank) { return rank ? ToText(rank) : "------"; }
String RankPlace(std::uint32_t rank) { return RankNumber(rank) + "位"; }

}  // namespace

void UiParts067Controller::Set(EnumQuestBattleArenaDifficulty difficulty, std::uint32_t rank, std::uint32_t turnCount,
                               std::uint32_t damage) {
  bool hasLeague = difficulty != EnumQuestBattleArenaDifficulty::NONE;
  _leagueSprite.Load(_leagueImage, LeagueLook::Of(difficulty).icon);
  _leagueRankText->text = RankPlace(rank);
  _turnCountText->text = hasLeague ? ToText(turnCount) : "---";
  _damageText->text = hasLeague ? ToText(damage) : "------";
}

void UiParts068Controller::Set(EnumQuestBattleArenaDifficulty difficulty, std::uint32_t beforeRank,
                               std::uint32_t afterRank) {
  _leagueSprite.Load(_leagueImage, LeagueLook::Of(difficulty).icon);
  _leagueRankText->text = RankNumber(afterRank);
  _leagueBeforeRankText->text = RankPlace(beforeRank);
  _leagueAfterRankText->text = _leagueAfterRank2Text->text = RankPlace(afterRank);
}

void UIParts069Controller::Set(EnumQuestBattleArenaDifficulty difficulty, std::uint32_t rank, std::uint32_t turnCount,
                               std::uint32_t damage) {
  UiParts067Controller::Set(difficulty, rank, turnCount, damage);
  _leagueNameText->text = LeagueLook::Of(difficulty).name;
}

}  // namespace velden
