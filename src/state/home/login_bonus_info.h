// A login bonus that has been granted, or has ended.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct LoginBonusRewardInfo {
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};

using LoginBonusItems = List<Ref<LoginBonusRewardInfo>>;

struct LoginBonusInfo {
  std::uint32_t CategoryId{};  // EnumLoginBonusCategory
  String Id;
  std::uint32_t Day{};  // the step reached, from 1
  std::uint64_t StartDate{};
  std::uint64_t EndDate{};
  LoginBonusItems RewardInfoList = LoginBonusItems::Empty();
};

}  // namespace velden
