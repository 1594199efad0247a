// What the client remembers between runs, for itself.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct LocalGachaReviewData {
  static constexpr auto SAVE_DATA_NAME = "LocalGachaReviewData.dat";
  bool isGachaReviewEnd{};
  bool isGacha5Get{};               // a draw brought a rider of five stars: a reason to ask for a review
  std::uint64_t reviewLastTime{};  // when the player was last asked, in Unix seconds; 0: never
};

struct UserLocalData {
  static constexpr auto USERLOCAL_DATA_NAME = "userLocal.dat";
  std::uint32_t PartySetNo = 1;
  std::uint32_t SpeedType = 1;
  bool IsDemoSkip{};
  std::uint32_t AutoType{};
  std::int32_t ScrollChapterIndex{};

  static Ref<UserLocalData> Load();  // a new one, saved at once, where there is none
  static void Save(const Ref<UserLocalData>& data);
  static void Delete();
};

}  // namespace velden
