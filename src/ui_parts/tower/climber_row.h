// One of the first who passed a tower's top, or a place that nobody has taken yet. Its template is
// UI/Parts/Prefab/ClimberRow.
#pragma once
#include "ui_parts/social/player_row.h"

namespace velden {

struct CommonTowerTopClimberListContentInfo;

class Package170Controller : public VeldenFriendBaseController {
 public:
  void SetInfo(const Ref<CommonTowerTopClimberListContentInfo>& info, bool isFocusDisp);  // the focus: on the player

 private:
  void ShowRank(std::uint32_t rank);

  Layout<GameObject> _blockInfo01{this, "_blockInfo01"}, _blockInfo02{this, "_blockInfo02"};
  Layout<AtlasImage> _rank01AtlasImage{this, "_rank01AtlasImage"};
  Layout<TextElement> _rank01Text{this, "_rank01Text"}, _clearTimeText{this, "_clearTimeText"};
  Layout<GameObject> _imgFocus{this, "_imgFocus"};
  LatestSprite _medal;
};

}  // namespace velden
