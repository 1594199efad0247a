// Lets screens find the running battle and its conductor. It owns neither: their owner (the conductor, a test's Arena)
// enters them here, and calls ForgetAll before they go. Outside a battle all are null. Rules know their Battle, and use
// only the view from here.
#pragma once
#include <cstdint>
#include <optional>

#include "combat/core/battle_view.h"

namespace velden {

class BattleConductor;
class QuestManager;
struct Battle;

// The settings of the battle menu, numbered as in the servers' logs.
struct BattleMenuSettings {
  std::uint32_t autoId = 0, demoSkipId = 0, speedId = 0;
};

struct BattleCommon {
  static constexpr int WholeAmount = 10000;
  static constexpr int AmountPerPercent = 100;
  static constexpr int NeutralRank = 100;
  static constexpr auto InterruptionFileName = "battle_interruption.dat";

  static inline BattleView* View = nullptr;                          // null without a screen
  static inline velden::Battle* Battle = nullptr;                    // for screens, like the next two
  static inline velden::BattleConductor* BattleConductor = nullptr;  // null if a battle has no conductor
  static inline velden::QuestManager* QuestManager = nullptr;        // null outside quests
  static inline std::optional<BattleMenuSettings> MenuSettings;      // the conductor keeps them up to date

  static bool IsRaidBattle();
  static bool IsViewBusy(Lane lane) { return View && View->IsBusy(lane); }

  static BattleMenuSettings CurrentMenuSettings();  // the running battle's, or else the saved ones
  static void ForgetAll();
};

}  // namespace velden
