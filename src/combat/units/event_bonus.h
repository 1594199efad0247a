// What the running events do for a unit of the player's side.
#pragma once
#include <vector>

#include "combat/core/kinds.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumEventSpecialEffectCategory : std::int32_t;
struct CommonQuestTagEffects;

struct BattleUnitEventBonus {
  struct Bonus {
    EnumEventSpecialEffectCategory Category{};
    PASSIVE_ICON_TYPE IconType{};
    String DisplayName = "";
    String EffectId = "";
    int Value = 0;
    std::uint64_t Start = 0, End = 0;
  };

  std::vector<Bonus> EffectList;
  std::vector<Bonus> PendingPops;  // still to be announced, at the next turn start
  float DamageUpRate = 1;
  float ParameterUpRate = 1;  // of maximum HP, attack, defense, speed and intelligence

  void Setup(const CommonQuestTagEffects& specialEffectTag);  // the rates are those of the last tag alone
  void QueuePops() { PendingPops = EffectList; }
};

}  // namespace velden
