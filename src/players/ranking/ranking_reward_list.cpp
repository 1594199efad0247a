#include "players/ranking/ranking_reward_list.h"

#include "engine/objects/world.h"
#include "roster/views/parts/reward_list.h"

namespace velden {

class RankingRewardCell : public ListCellOf<RankingRewardInfo> {
  void ShowItem(const RankingRewardInfo& info) override {
    auto* row = Get<RankingRewardRow>();
    row->ResetLoading();
    row->Set(info);
  }
};
VELDEN_COMPONENT(RankingRewardCell, "RankingRewardVerticalViewCell")
VELDEN_COMPONENT(RankingRewardList, "RankingRewardVerticalViewController")

String TopShareText(std::uint32_t endAbove, std::uint32_t end) {
  std::uint32_t firstTenth = endAbove / 10 + 1;
  return Format("上位{0}%～{1}%", static_cast<float>(firstTenth) / 10, static_cast<float>(end) / 100);
}

void RankingRewardList::ScrollTo(std::int32_t index) {
  if (index >= 0 && index < _itemDataList.Count())
    ShowFromIndex(index);
  else
    Log::Debug("index overflow !!!");
}

float RankingRewardList::CellHeightAtIndex(std::int32_t index) {
  constexpr float TitleAndLine = 306, FurtherLine = 188;
  constexpr int PerLine = 5;
  bool hasMore = index >= 0 && index < _itemDataList.Count() && _itemDataList[index].ItemList.Count() > PerLine;
  return hasMore ? TitleAndLine + FurtherLine : TitleAndLine;
}

void RankingRewardList::PrepareCell(GameObject& cell) { cell.GetOrAdd<RankingRewardCell>(); }

}  // namespace velden
