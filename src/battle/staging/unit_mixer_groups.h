// The groups of the mixer that a unit's models sound through: each place in a battle has its own.
#pragma once

namespace velden {

class BaseBattleUnit;
class GameObject;

class UnitMixerGroups {
 public:
  explicit UnitMixerGroups(const BaseBattleUnit& owner);
  void ApplyToRider(const GameObject& model) const;  // with its voice's
  void ApplyToMonster(const GameObject& model) const;

 private:
  int _unitNo;
};

}  // namespace velden
