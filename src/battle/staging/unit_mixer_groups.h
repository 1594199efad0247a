// The groups of the mixer that a unit's models sound through: each place in a battle has its own.
#pragma once

namespace velden {

class BaseBattleUnit;
class GameObject;

class BattleUnitAudioMixerGroupSetting {
 public:
  explicit BattleUnitAudioMixerGroupSetting(const BaseBattleUnit& owner);
  void RiderMixerGroupSetup(const GameObject& model) const;  // with its voice's
  void MonsterMixerGroupSetup(const GameObject& model) const;

 private:
  int _unitNo;
};

}  // namespace velden
