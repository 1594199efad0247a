// Whom the player liked today.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct DailyLocalSaveData {
  static constexpr auto SAVE_DATA_NAME = "dailyLocal.dat";
  std::uint64_t TodayDateTime{};  // when it was begun, on the server's clock
  bool IsCheckedLatestLikes{};
  List<String> LikeHistoryList;
  std::uint64_t LastUpdateLikeUserListTime{};

  static Ref<DailyLocalSaveData> BeginToday();
  void Load();  // stays as it is where nothing readable is there
  void Save() const;
  static void Delete();  // a file of this name outside the saves' folder: the day's likes outlast a pause and the title
};

}  // namespace velden
