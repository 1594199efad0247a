// The tower mode's state and rules, for its own screens and others. If a table lacks the row, the result is null, 0, -1
// or an empty text or list.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/dictionary.h"
#include "state/modes/tower_state.h"

namespace velden {

struct CommonRaidStamina;
struct CommonTowerStamina;
struct InputRaidResource;
struct OutputRaidResource;
struct OutputTowerList;
struct OutputTowerResource;
struct OutputTowerStart;

struct TowerCommon {
  struct RaidScoreInfo {
    String RankingClass;
    std::uint32_t TopShare{};  // per 10,000; 0: no rank
    std::uint32_t TotalDefeatPoint{}, DefeatPoints{}, OwnDamage{}, DamageRank{};
    String DefeatMissionText;
    std::uint32_t BasePoints{}, DamageRankingRate{}, DefeatMissionRate{};
  };

  static constexpr std::uint32_t MostShownTowerStamina = 999, MostShownRaidStamina = 999;
  static constexpr float FloorStartBgmDelayTime = 0, FloorStartBgmDelayTimeFirst = 0.3f,  // seconds
      FloorStartBgmFadeOutTimeFirst = 1, FloorClearBgmFadeOutStartTime = 1.5f, FloorClearBgmFadeOutTime = 1;

  static inline constinit Global<TowerState> state;
  static String CurrentTowerId();  // the current tower; empty: none
  static std::uint32_t TopFloor() { return state->_towerTopFloor; }
  static bool IsPastTop() { return state->Floor > TopFloor(); }

  // ---- answers that have been checked (tower_common.cpp). A part that an answer lacks stays as it is.
  static void SetTowerList(const OutputTowerList& output);
  static void SetTowerFloorEvent(const OutputTowerStart& output);
  static void SetTowerResource(const OutputTowerResource& output);
  // Dragons that were asked for but aren't in the answer are gone.
  static void SetRaidResource(const InputRaidResource& asked, const OutputRaidResource& resource);
  static void SetSupportParties(const Array<Ref<CommonRaidSupportParty>>& parties);
  static void SetTowerStamina(const CommonTowerStamina& stamina);
  static void SetRaidStamina(const CommonRaidStamina& stamina);
  static void RecoverTowerStamina(std::uint32_t points, std::uint64_t lastRecoverTime);
  static void RecoverRaidStamina(std::uint32_t points, std::uint64_t lastRecoverTime);
};

}  // namespace velden
