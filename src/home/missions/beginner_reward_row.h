// The rewards of one beginner mission, marked once it is done.
#pragma once
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct CommonGameMissionRecord;

class BeginnerRewardRow : public Component {
 public:
  static constexpr int MostRewards = 5;  // further rewards are not shown
  void Set(const CommonGameMissionRecord& record) const;
  void ResetLoading() const;

 private:
  Part<TextElement> _missionTitleText{this, "_missionTitleText"};
  PartList<RewardCell> _rewardCells{this, "_rewardCell", MostRewards};
  Part<GameObject> _missionDoneMark{this, "_isClear"};
};

}  // namespace velden
