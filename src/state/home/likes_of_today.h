// Whom the player liked today.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct LikesOfToday {
  static constexpr auto SAVE_DATA_NAME = "dailyLocal.dat";
  std::uint64_t BegunAt{};  // when it was begun, on the server's clock
  bool IsCheckedLatestLikes{};
  List<String> LikedUserIds;
  std::uint64_t LikersFetchedAt{};

  static Ref<LikesOfToday> BeginToday();
  void Load();  // stays as it is where nothing readable is there
  void Save() const;
  static void Delete();  // only a copy outside the saves' folder: the day's likes outlast a pause and the title
};

}  // namespace velden
