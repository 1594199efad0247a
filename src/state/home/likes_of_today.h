// Whom the player liked today.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct LikesOfToday {
  static constexpr auto SAVE_DATA_NAME = "dailyLocal.dat";
  std::uint64_t BegunAt{};  // when this record was begun, by the server's clock
  bool IsCheckedLatestLikes{};
  List<String> LikedUserIds;
  std::uint64_t LikersFetchedAt{};

  static Ref<LikesOfToday> BeginToday();
  void Load();  // without a readable file it stays as it is
  void Save() const;
  static void Delete();  // deletes only a copy outside the saves' folder: the day's likes outlast a pause and the title
};

}  // namespace velden
