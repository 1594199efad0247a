// What the players' rows of rankings share: the rank's medal, and a special background for each of the best three.
#pragma once
#include "players/ranking/parts/rank_medal.h"
#include "players/rows/player_row.h"

namespace velden {

class RankedPlayerRow : public PlayerRow {
 protected:
  void ShowRank(std::uint32_t rank, bool isBeyondList = false);  // 0 if there is none
  void ShowLevel(std::uint32_t level) const { _playerLevelCountText->text = Format("Lv.{0}", level); }

  Part<GameObject> _focusFrame{this, "_imgFocus"};  // around the player's own row in a list

 private:
  Part<RankMedal> _rankMedal{this, "_rankMedal"};
  Part<AtlasImage> _backgroundImage{this, "_imgBg"};
  Part<TextElement> _playerLevelCountText{this, "_playerLvCountText"};
  Part<Image> _playerLevelBlock{this, "_playerLvBlock"};
  LatestSprite _background;
};

}  // namespace velden
