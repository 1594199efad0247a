// Ranks from -2 to 2 that last for some of the unit's own actions, and the rates that they stand for.
#pragma once
#include <algorithm>
#include <array>

#include "combat/units/amounts.h"
#include "master/enums/characters.h"

namespace velden {

// The slot of a parameter or an attribute. One that has no rank logs an error and gives -1.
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

// What parameter ranks and attribute ranks share. A type without a rank changes nothing and reads as 0.
template <class Type, int Slots>
class BattleRanks {
 public:
  static constexpr int RankMax = 2, RankMin = -2;
  bool operator==(const BattleRanks&) const = default;

  int TurnsLeftOf(Type type) const { return Read(_turnsLeft, type); }
  void SetTurnsLeft(Type type, int turn) {
    if (int slot = RankSlotOf(type); slot >= 0) _turnsLeft[slot] = turn;
  }
  // Formerly AddRankupExtentionTurn.
  void ExtendRankUps(Type type, int turns) {
    if (int slot = RankSlotOf(type); slot >= 0) _rankUpExtensions[slot].AddSkillAmount(turns);
  }
  void CountDown() {  // at the start of the unit's action
    for (int& turn : _turnsLeft)
      if (turn > 0) --turn;
  }
  void EndDue() {  // those that are due, at its end
    for (int slot = 0; slot < Slots; ++slot)
      if (_turnsLeft[slot] == 0) _ranks[slot] = 0;
  }
  bool HasRanks() const { return HasUp() || HasDown(); }

 protected:
  int Rank(Type type) const { return Read(_ranks, type); }
  void Raise(Type type, int steps, int turn) {
    int slot = RankSlotOf(type);
    if (slot < 0) return;
    _ranks[slot] = std::min(_ranks[slot] + steps, RankMax);
    _turnsLeft[slot] = _ranks[slot] > 0 ? turn + _rankUpExtensions[slot].GetAmount() : turn;
  }
  void Lower(Type type, int steps, int turn) {
    int slot = RankSlotOf(type);
    if (slot < 0) return;
    _ranks[slot] = std::max(_ranks[slot] - steps, RankMin);
    _turnsLeft[slot] = turn;
  }
  bool HasUp() const { return std::ranges::max(_ranks) > 0; }
  bool HasDown() const { return std::ranges::min(_ranks) < 0; }
  void Limit(int lowest, int highest) {
    for (int& rank : _ranks) rank = std::clamp(rank, lowest, highest);
  }

 private:
  friend UnitSnapshot;
  static int Read(const std::array<int, Slots>& values, Type type) {
    int slot = RankSlotOf(type);
    return slot < 0 ? 0 : values[slot];
  }

  std::array<int, Slots> _ranks{}, _turnsLeft{};
  std::array<NonNegativeAmount, Slots> _rankUpExtensions;
};

// Of ATTACK, DEFENSE, INTELLIGENCE, SPEED and HIT. Resetting a rank leaves its turns.
struct BattleUnitParamRank : BattleRanks<EnumParameterType, 5> {
  int GetParamRank(EnumParameterType type) const { return Rank(type); }
  void RaiseParamRank(EnumParameterType type, int steps, int turn) { Raise(type, steps, turn); }
  void LowerParamRank(EnumParameterType type, int steps, int turn) { Lower(type, steps, turn); }
  bool HasRankUp() const { return HasUp(); }
  bool HasRankDown() const { return HasDown(); }
  void ResetRankUps() { Limit(RankMin, 0); }
  void ResetRankDowns() { Limit(0, RankMax); }
  void ResetRanks() { Limit(0, 0); }
};

// Of NORMAL to DRAGON.
struct BattleUnitAttributeRank : BattleRanks<EnumAttribute, 6> {
  int GetAttributeRank(EnumAttribute type) const { return Rank(type); }
  void RaiseAttributeRank(EnumAttribute type, int steps, int turn) { Raise(type, steps, turn); }
  void LowerAttributeRank(EnumAttribute type, int steps, int turn) { Lower(type, steps, turn); }
  bool HasRankUp() const { return HasUp(); }
  bool HasRankDown() const { return HasDown(); }
  void ResetRankUps() { Limit(RankMin, 0); }
  void ResetRankDowns() { Limit(0, RankMax); }
  void ResetRanks() { Limit(0, 0); }
};

// Both give 1, with a warning, where their table has no row.
struct BattleParamRank {
  static float GetRankRate(EnumParameterType type, int rank);  // a multiplier
};
struct BattleAttributeRank {
  static float GetRankRate(EnumAttribute id, int rank);  // percentage points of resistance
};

// The two tables are read when a rate is first asked for, and again after this call. The end of a battle makes it.
void ForgetRankRates();

}  // namespace velden
