// Rows of a league: its emblem, and what the player has reached there. A rank of 0 is none.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

enum class EnumQuestBattleArenaDifficulty : std::int32_t;

// Formerly UiParts067Controller.
class LeagueRankRow : public Component {
 public:
  void Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount, std::uint32_t damage);

 private:
  Layout<AtlasImage> _leagueImage{this, "_leagueImage"};
  Layout<TextElement> _leagueRankText{this, "_leagueRankText"};
  Layout<TextElement> _turnCountText{this, "_turnCountText"}, _damageText{this, "_damageText"};
  LatestSprite _leagueSprite;
};

// How a rank has changed. Formerly UiParts068Controller.
class LeagueRankChange : public Component {
 public:
  void Set(EnumQuestBattleArenaDifficulty league, std::uint32_t beforeRank, std::uint32_t afterRank);

 private:
  Layout<AtlasImage> _leagueImage{this, "_leagueImage"};
  Layout<TextElement> _leagueRankText{this, "_leagueRankText"}, _leagueBeforeRankText{this, "_leagueBeforeRankText"};
  Layout<TextElement> _leagueAfterRankText{this, "_leagueAfterRankText"};
  Layout<TextElement> _leagueAfterRank2Text{this, "_leagueAfterRank2Text"};
  LatestSprite _leagueSprite;
};

// The first one with the league's name. Formerly UIParts069Controller.
class NamedLeagueRankRow : public LeagueRankRow {
 public:
  void Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount, std::uint32_t damage);

 private:
  Layout<TextElement> _leagueNameText{this, "_leagueNameText"};
};

}  // namespace velden
