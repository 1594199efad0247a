// An adjustable amount: the building block of every rate table of a unit.
#pragma once
#include <algorithm>
#include <limits>

namespace velden {

struct UnitSnapshot;  // stores and loads what a unit keeps; a friend of all its state

// The sum of a fixed part (from accessories), a part from skills, and a temporary one, which holds for one damage
// calculation and is never stored.
class BattleSkillEffectAmount {
 public:
  BattleSkillEffectAmount() = default;
  explicit BattleSkillEffectAmount(int defaultAmount, int minAmount = NoFloor)
      : _defaultAmount(defaultAmount), _minAmount(minAmount), _skillAmount(defaultAmount) {}
  bool operator==(const BattleSkillEffectAmount&) const = default;

  void Init() { *this = BattleSkillEffectAmount(_defaultAmount, _minAmount); }
  void AddFixedAmount(int amount) { _fixedAmount += amount; }
  void AddSkillAmount(int amount) { _skillAmount += amount; }
  void SubtractSkillAmount(int amount) { _skillAmount -= amount; }
  void AddTempAmount(int amount) { _tempAmount += amount; }
  void SubtractTempAmount(int amount) { _tempAmount -= amount; }
  void ResetSkillAmount() { _skillAmount = _defaultAmount; }
  void ResetTempAmount() { _tempAmount = 0; }

  int GetTotalAmount() const { return _fixedAmount + _skillAmount + _tempAmount; }
  bool ReachesFloor() const { return GetTotalAmount() >= _minAmount; }
  int GetAmount() const { return ReachesFloor() ? GetTotalAmount() : WarnOfFloor(); }  // at least the floor

 private:
  friend UnitSnapshot;
  static constexpr int NoFloor = std::numeric_limits<int>::min();
  int WarnOfFloor() const;  // returns the floor

  int _defaultAmount = 0, _minAmount = NoFloor;
  int _fixedAmount = 0, _skillAmount = 0, _tempAmount = 0;
};

struct NonNegativeAmount : BattleSkillEffectAmount {
  NonNegativeAmount() : BattleSkillEffectAmount(0, 0) {}
};

void ResetSkillAmounts(auto&... arrays) {
  (std::ranges::for_each(arrays, &BattleSkillEffectAmount::ResetSkillAmount), ...);
}
void ResetTempAmounts(auto&... arrays) {
  (std::ranges::for_each(arrays, &BattleSkillEffectAmount::ResetTempAmount), ...);
}

}  // namespace velden
