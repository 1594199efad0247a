// What one rank, or one score, is rewarded with.
#pragma once
#include "api/shared/shared.h"

namespace velden {

struct RankingRewardInfo {
  String Title;
  bool IsGet{}, IsMyRank{}, IsDispCrown{};
  std::int32_t ItemIndex{};  // its place in the list; the first three have backgrounds of their own
  Array<Ref<CommonAllItem>> ItemList;
};
using CanvasBattleArenaRewardInfo = RankingRewardInfo;

}  // namespace velden
