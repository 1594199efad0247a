// The mixer groups for the sounds of a unit's models. Each place in a battle has its own.
#pragma once

namespace velden {

class BaseBattleUnit;
class GameObject;

class UnitMixerGroups {
 public:
  explicit UnitMixerGroups(const BaseBattleUnit& owner);
  void ApplyToRider(const GameObject& model) const;  // also the group of its voice
  void ApplyToMonster(const GameObject& model) const;

 private:
  int _unitNo;
};

}  // namespace velden
