// What the players' rows of all rankings have in common: the best three have a medal and a ground of their own.
#pragma once
#include "ui_parts/social/player_row.h"

namespace velden {

class RankedPlayerRow : public VeldenFriendBaseController {
 protected:
  void ShowRank(std::uint32_t rank, bool isOutOfRange = false);  // 0: none
  void ShowLevel(std::uint32_t level) const { _playerLvCountText->text = Format("Lv.{0}", level); }

  Layout<GameObject> _imgFocus{this, "_imgFocus"};  // around the player's own row in a list

 private:
  Layout<AtlasImage> _imgBg{this, "_imgBg"}, _imgRank{this, "_imgRank"};
  Layout<TextElement> _rankText{this, "_rankText"}, _playerLvCountText{this, "_playerLvCountText"};
  Layout<Image> _playerLvBlockt{this, "_playerLvBlockt"};
  LatestSprite _background, _rankIcon;
};

}  // namespace velden
