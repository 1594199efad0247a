// The rewards of a ranking, a row for each band of ranks.
#pragma once
#include "frame/lists/vertical_list.h"
#include "state/home/ranking_reward_info.h"

namespace velden {

// "上位1.1%～10%": the class from just after `endAbove` to `end`, both in hundredths of a percent.
String TopShareText(std::uint32_t endAbove, std::uint32_t end);

class RankingRewardList : public VerticalListOf<RankingRewardInfo> {
 public:
  void ScrollTo(std::int32_t index);

 private:
  float CellHeightAtIndex(std::int32_t index) override;  // depends on the lines that its items fill
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
