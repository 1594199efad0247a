// The player's paid orbs by expiry time, page by page.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllPageInfo;

struct CommonPaidOrbs {
  std::uint64_t ExpiredAt{};  // Unix seconds
  std::uint32_t Amount{};
};
struct InputBoxPaidOrbList {
  static constexpr auto Endpoint = "box/paid_orb/list";
  std::uint32_t Page{};  // from 1
};
struct OutputBoxPaidOrbList {
  Ref<CommonAllPageInfo> PageInfo;
  Array<Ref<CommonPaidOrbs>> PaidOrbsArray;
};

}  // namespace velden
