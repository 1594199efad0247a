// Ranks from -2 to 2 that last for some of the unit's own actions, and the rates that they stand for.
#pragma once
#include <algorithm>
#include <array>

#include "combat/units/amounts.h"
#include "master/enums/characters.h"

namespace velden {

// The index of a parameter or an attribute among the ranks. If it has no rank, logs an error and returns -1.
int ReportNoRank(EnumParameterType type);
int ReportNoRank(EnumAttribute type);
inline int RankSlotOf(EnumParameterType type) {
  bool hasRank = type >= EnumParameterType::ATTACK && type <= EnumParameterType::HIT;
  return hasRank ? static_cast<int>(type) - 1 : ReportNoRank(type);
}
inline int RankSlotOf(EnumAttribute type) {
  return type >= EnumAttribute::NORMAL && type <= EnumAttribute::DRAGON ? static_cast<int>(type) - 1
                                                                        : ReportNoRank(type);
}

// The ranks of a unit's parameters, or of its attributes. A type without a rank changes nothing and reads as 0.
// Resetting a rank leaves its turns.
template <class Type, int Slots>
class BattleRanks {
 public:
  static constexpr int RankMax = 2, RankMin = -2;
  bool operator==(const BattleRanks&) const = default;

  int TurnsLeftOf(Type type) const { return Read(_turnsLeft, type); }
  void SetTurnsLeft(Type type, int turns) {
    if (int slot = RankSlotOf(type); slot >= 0) _turnsLeft[slot] = turns;
  }
  void ExtendRankUps(Type type, int turns) {
    if (int slot = RankSlotOf(type); slot >= 0) _rankUpExtensions[slot].AddSkillAmount(turns);
  }
  void CountDown() {  // at the start of the unit's action
    for (int& turns : _turnsLeft)
      if (turns > 0) --turns;
  }
  void EndExpired() {  // at its end
    for (int slot = 0; slot < Slots; ++slot)
      if (_turnsLeft[slot] == 0) _ranks[slot] = 0;
  }

  int GetRank(Type type) const { return Read(_ranks, type); }
  void RaiseRank(Type type, int steps, int turns) {
    int slot = RankSlotOf(type);
    if (slot < 0) return;
    _ranks[slot] = std::min(_ranks[slot] + steps, RankMax);
    _turnsLeft[slot] = _ranks[slot] > 0 ? turns + _rankUpExtensions[slot].GetAmount() : turns;
  }
  void LowerRank(Type type, int steps, int turns) {
    int slot = RankSlotOf(type);
    if (slot < 0) return;
    _ranks[slot] = std::max(_ranks[slot] - steps, RankMin);
    _turnsLeft[slot] = turns;
  }
  bool HasRankUp() const { return std::ranges::max(_ranks) > 0; }
  bool HasRankDown() const { return std::ranges::min(_ranks) < 0; }
  bool HasRanks() const { return HasRankUp() || HasRankDown(); }
  void ResetRankUps() { Limit(RankMin, 0); }
  void ResetRankDowns() { Limit(0, RankMax); }
  void ResetRanks() { Limit(0, 0); }

 private:
  friend UnitSnapshot;
  void Limit(int lowest, int highest) {
    for (int& rank : _ranks) rank = std::clamp(rank, lowest, highest);
  }
  static int Read(const std::array<int, Slots>& values, Type type) {
    int slot = RankSlotOf(type);
    return slot < 0 ? 0 : values[slot];
  }

  std::array<int, Slots> _ranks{}, _turnsLeft{};
  std::array<NonNegativeAmount, Slots> _rankUpExtensions;
};

using UnitParamRanks = BattleRanks<EnumParameterType, 5>;  // of ATTACK, DEFENSE, INTELLIGENCE, SPEED and HIT
using UnitAttributeRanks = BattleRanks<EnumAttribute, 6>;  // of NORMAL to DRAGON

// What a rank stands for. If the table has no row, both return 1, with a warning.
struct ParamRankRates {
  static float GetRankRate(EnumParameterType type, int rank);  // a multiplier
};
struct ResistanceRankRates {
  static float GetRankRate(EnumAttribute id, int rank);  // percentage points of resistance
};

// The two tables are read when a rate is first needed. The end of a battle calls this, so that they are read again.
void ForgetRankRates();

}  // namespace velden
