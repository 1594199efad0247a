// How many quests the player can skip.
#pragma once
#include "api/quest/play_counts.h"

namespace velden {

struct QuestSkipInfo {
  std::uint32_t SkipCount{};  // left today
  std::uint32_t MaxSkipCount{};
  bool IsUnlimited{};
  std::uint64_t UnlimitedUntil{};

  void Set(const OutputQuestSkipInfo& info) {
    *this = {info.SkipCount, info.MaxSkipCount, info.IsUnlimited, info.UnlimitedUntil};
  }
  bool IsUnlimitedNow() const;
  String LastUnlimitedDay() const;  // "1/12"; a day lasts until dawn
};

}  // namespace velden
