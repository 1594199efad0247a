// What a stretch of floors brings, as a row of the list of all floors. Its template is UI/Parts/Prefab/FloorRewardRow.
#pragma once
#include "modes/tower/parts/walk_results.h"

namespace velden {

struct FloorStretchReward {
  std::uint32_t UnderFloor = 0, UpperFloor = 0;
  bool IsReceived = false;    // the player has passed them
  bool IsLoopReward = false;  // it comes again on every floor from UnderFloor on
  TowerRewards ItemList = TowerRewards::Empty();
};

class FloorRewardRow : public Component {
 public:
  static constexpr int MostRewards = 15;  // further rewards are not shown
  void Set(const FloorStretchReward& floors);

 private:
  Part<TextElement> _titleText{this, "_blockTitleText"};
  Part<GameObject> _passedFloorsMark{this, "_isReceived"};
  Part<GameObject> _singleFloorBackground{this, "_BgAttention"},
      _loopBackground{this, "_BgLoop"};  // for a single floor, and for a loop
  PartList<RewardCell> _rewards{this, "_reward", MostRewards};
};

}  // namespace velden
