// Whom the player liked today.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct DailyLocalSaveData {
  // Delete repeats this name as a literal; both must change together.
  static constexpr auto SAVE_DATA_NAME = "dailyLocal.dat";
  // Its game day tells FriendManager whether the record still counts.
  std::uint64_t TodayDateTime{};
  bool IsCheckedLatestLikes{};
  List<String> LikeHistoryList;
  std::uint64_t LastUpdateLikeUserListTime{};

  static void Delete();
};

}  // namespace velden
