// A player's row in the rankings by combat power. Its template is UI/Parts/Prefab/PowerRankingRow.
#pragma once
#include "home/ranking/power_ranking_info.h"
#include "ui_parts/social/player_row.h"

namespace velden {

class Package077Controller : public VeldenFriendBaseController {
 public:
  // The player's own row, above the list, has neither a mark nor a profile.
  void SetInfo(const PowerRankingInfo& info, bool isMyPlayer, bool isProfileBtn);

 private:
  void ShowRank(const PowerRankingInfo& info);

  Layout<AtlasImage> _imgBg{this, "_imgBg"}, _imgRank{this, "_imgRank"};
  Layout<GameObject> _imgFocus{this, "_imgFocus"};
  Layout<TextElement> _rankText{this, "_rankText"}, _playerLvCountText{this, "_playerLvCountText"};
  Layout<Image> _playerLvBlockt{this, "_playerLvBlockt"};
  LatestSprite _background, _rankIcon;
};

}  // namespace velden
