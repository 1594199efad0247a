// What the client remembers between two runs, each in a file of its own: make one, Load, change, Save.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

enum class KeptSorting : std::int32_t;
struct SortFilterSettingData;

struct LocalGachaReviewData {
  static constexpr auto SAVE_DATA_NAME = "LocalGachaReviewData.dat";
  bool isGachaReviewEnd{};      // nobody reads it; it keeps its place in the file
  bool hasDrawnFiveStars{};     // a draw brought a rider of five stars: a reason to ask for a review
  std::uint64_t lastAskedAt{};  // when the player was last asked, in Unix seconds; 0: never

  void Save() const;
  void Load();
};

struct TopicSettingData {
  static constexpr auto SAVE_DATA_NAME = "topicsetting.dat";
  String _topicSuffix = "";  // the last character of the user id whose push topics were put in order
  bool _isDone{};

  void Save() const;
  void Load();
};

struct TotalCombatPowerLocalData {
  static constexpr auto SAVE_DATA_NAME = "totalCombatPowerLocal.dat";
  std::uint32_t highestShownPower{};  // the highest that the home screen has shown
  // The start of the ranking whose result, invitation or reminder was last shown.
  std::uint64_t resultShownForStart{};
  std::uint64_t invitationShownForStart{};
  std::uint64_t reminderShownForStart{};
  std::uint32_t lastSeenGrade{};

  bool RaiseHighestPower(std::uint32_t power);  // true: it is a new record; not saved yet
  void Save() const;
  void Load();
};

struct GameServicesLocalData {
  static constexpr auto SAVE_DATA_NAME = "gpgs.dat";
  bool _refusesLogin{};  // the player doesn't want the platform's game services

  void Save() const;
  void Load();
};

struct SortFilterLocalData {
  static constexpr auto SAVE_DATA_NAME = "sortfilter.dat";
  using Settings = Dictionary<KeptSorting, Ref<SortFilterSettingData>>;
  Settings _sortFilterSetting = Settings::Empty();  // of each list
};

}  // namespace velden
