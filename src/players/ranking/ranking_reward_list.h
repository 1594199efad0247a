// The rewards of a ranking, a row for each band of ranks.
#pragma once
#include "frame/lists/vertical_view.h"
#include "state/home/ranking_reward_info.h"

namespace velden {

class RankingRewardVerticalViewController : public VerticalViewController<RankingRewardInfo> {
 public:
  void Set(const List<RankingRewardInfo>& rewardInfoList);  // from the top
  void ScrollTo(std::int32_t index);

 private:
  float CellHeightAtIndex(std::int32_t index) override;  // for the lines that its items fill
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
