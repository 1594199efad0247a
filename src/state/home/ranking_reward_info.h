// What one rank, or one score, is rewarded with.
#pragma once
#include "api/shared/item.h"

namespace velden {

struct RankingRewardInfo {
  String Title;
  bool IsReceived{}, IsMyRank{}, HasCrown{};
  std::int32_t RowIndex{};  // its place in the list; the first three have backgrounds of their own
  Array<Ref<CommonAllItem>> ItemList;
  std::uint32_t DefeatPointRate{};  // a bonus on defeat points, per 10,000; only in raids
};

}  // namespace velden
