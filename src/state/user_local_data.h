#pragma once
#include "engine/values/ref.h"

namespace velden {

// The settings for battles and quest lists.
struct UserLocalData {
  static constexpr auto FileName = "userLocal.dat";
  std::uint32_t PartySetNo{};         // the selected party, from 1
  std::uint32_t SpeedType{};          // a BattleSpeed::SPEED_TYPE
  bool SkipsDemos{};                  // battles without their demos
  std::uint32_t AutoType{};           // a BattleConductor::AUTO_TYPE
  std::int32_t ScrollChapterIndex{};  // where the list of chapters was left

  void ResetToDefaults();
  static Ref<UserLocalData> Load();                  // without a readable file, a new one that is saved at once
  static bool Save(const Ref<UserLocalData>& data);  // with the party that is selected now
  static void SaveSelectedParty();                   // the rest stays as it is stored
  static void Delete();
};

}  // namespace velden
