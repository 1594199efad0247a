// What the client remembers between two runs, each in a file of its own: make one, Load, change, Save.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

enum class SortFilterManager_TYPE : std::int32_t;
struct SortFilterSettingData;

// The settings for battles and quest lists.
struct UserLocalData {
  static constexpr auto USERLOCAL_DATA_NAME = "userLocal.dat";
  std::uint32_t PartySetNo{};         // the selected party, from 1
  std::uint32_t SpeedType{};          // a BattleTimeScaleController::SPEED_TYPE
  bool IsDemoSkip{};                  // battles without their demos
  std::uint32_t AutoType{};           // a BattleController::AUTO_TYPE
  std::int32_t ScrollChapterIndex{};  // where the list of chapters was left

  void InitParam();
  static Ref<UserLocalData> Load();                  // a new one, saved at once, where nothing readable is there
  static bool Save(const Ref<UserLocalData>& data);  // with the party that is selected now
  static void Delete();
};

struct LocalGachaReviewData {
  static constexpr auto SAVE_DATA_NAME = "LocalGachaReviewData.dat";
  bool isGachaReviewEnd{};
  bool isGacha5Get{};              // a draw brought a rider of five stars: a reason to ask for a review
  std::uint64_t reviewLastTime{};  // when the player was last asked, in Unix seconds; 0: never

  void Save() const;
  void Load();
};

struct TopicSettingData {
  static constexpr auto SAVE_DATA_NAME = "topicsetting.dat";
  String _executeSuffix = "";  // the last character of the user id whose push topics were put in order
  bool _executeFlag{};

  void Save() const;
  void Load();
};

struct TotalCombatPowerLocalData {
  static constexpr auto SAVE_DATA_NAME = "totalCombatPowerLocal.dat";
  std::uint32_t totalCombatPower{};  // the highest that the home screen has shown
  // The ranking, by its start, whose result, invitation and reminder were last shown.
  std::uint64_t resultCheckedId{};
  std::uint64_t joinCheckedId{};
  std::uint64_t reminderCheckedId{};
  std::uint32_t preGradeId{};

  bool SetTotalCombatPower(std::uint32_t power);  // true: it is a new record; not saved yet
  void Save() const;
  void Load();
};

struct GPGSLocalData {
  static constexpr auto SAVE_DATA_NAME = "gpgs.dat";
  bool _refusalLogin{};  // the player doesn't want the platform's game services

  void Save() const;
  void Load();
};

struct SortFilterLocalData {
  static constexpr auto SAVE_DATA_NAME = "sortfilter.dat";
  using Settings = Dictionary<SortFilterManager_TYPE, Ref<SortFilterSettingData>>;
  Settings _sortFilterSetting = Settings::Empty();  // of each list

  void Save() const;
  void Load();
};

}  // namespace velden
