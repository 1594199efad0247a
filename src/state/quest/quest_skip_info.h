// The player's ration of quest skips.
#pragma once
#include "api/quest/play_counts.h"

namespace velden {

struct QuestSkipInfo {
  std::uint32_t SkipCount{};  // left today
  std::uint32_t MaxSkipCount{};
  bool IsInfinity{};
  std::uint64_t InfinityEndAt{};

  void Set(const OutputQuestSkipInfo& info) {
    *this = {info.SkipCount, info.MaxSkipCount, info.IsInfinity, info.InfinityEndAt};
  }
  bool IsUnlimitedNow() const;
  String LastUnlimitedDay() const;  // "1/12": its night belongs to it
};

}  // namespace velden
