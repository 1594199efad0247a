// What the logs of a start, an end or a retire need of the battle. The battle fills it; outside one it stays empty.
#pragma once
#include <optional>
#include <vector>

#include "engine/values/ref.h"

namespace velden {

struct BattleInterruptionData;

struct BattleMenuSetting {
  std::uint32_t autoId{};      // an AUTO_TYPE
  std::uint32_t demoSkipId{};  // 1: demos are skipped
  std::uint32_t speedId{};     // a SPEED_TYPE

  static BattleMenuSetting Saved();  // the player's options
};

struct BattleReport {
  struct Counters {  // of BattleMissionController
    std::uint32_t LocalPlayStyle{};
    std::uint32_t TotalDamageNum{};                             // taken by the player's side
    std::vector<std::uint32_t> PlayerUnitDamageNums;            // dealt, by each unit of QuestManager's PlayerList
    std::vector<std::uint32_t> TotalUnitAnomalyDamageNumArray;  // taken from ailments, by unit number
  };

  std::optional<BattleMenuSetting> menu;  // none: the saved one
  std::optional<Counters> counters;
  Ref<BattleInterruptionData> resume;  // as last stored, with plain numbers; null: there is none
  std::uint32_t AutoRestartNum{};      // laps of this auto lap, this battle included

  BattleMenuSetting Menu() const { return menu ? *menu : BattleMenuSetting::Saved(); }
  std::uint32_t PlayStyle() const;  // without counters: what the auto setting suggests
};

}  // namespace velden
