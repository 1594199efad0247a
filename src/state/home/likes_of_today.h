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
  static void DeleteStrayCopy();  // outside the saves' folder. The record itself outlasts a pause and the title.
};

}  // namespace velden
