// Rows of a league: its emblem, and what the player has reached there. A rank of 0 is none.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

enum class EnumQuestBattleArenaDifficulty : std::int32_t;

class LeagueRankRow : public Component {
 public:
  void Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount, std::uint32_t damage);

 private:
  Part<AtlasImage> _leagueImage{this, "_leagueImage"};
  Part<TextElement> _leagueRankText{this, "_leagueRankText"};
  Part<TextElement> _turnCountText{this, "_turnCountText"}, _damageText{this, "_damageText"};
  LatestSprite _leagueSprite;
};

// How a rank has changed.
class LeagueRankChange : public Component {
 public:
  void Set(EnumQuestBattleArenaDifficulty league, std::uint32_t beforeRank, std::uint32_t afterRank);

 private:
  Part<AtlasImage> _leagueImage{this, "_leagueImage"};
  Part<TextElement> _leagueRankText{this, "_leagueRankText"}, _leagueBeforeRankText{this, "_leagueBeforeRankText"};
  Part<TextElement> _leagueAfterRankText{this, "_leagueAfterRankText"};
  Part<TextElement> _leagueAfterRank2Text{this, "_leagueAfterRank2Text"};
  LatestSprite _leagueSprite;
};

// A LeagueRankRow with the league's name.
class NamedLeagueRankRow : public LeagueRankRow {
 public:
  void Set(EnumQuestBattleArenaDifficulty league, std::uint32_t rank, std::uint32_t turnCount, std::uint32_t damage);

 private:
  Part<TextElement> _leagueNameText{this, "_leagueNameText"};
};

}  // namespace velden
