// A tag of the player or of a friend.
#pragma once
#include "combat/units/battle_unit.h"

namespace velden {

struct BattleAccessorySkill;
struct BattlePotentialSkill;
struct CommonAllParameter;
struct CommonRaidPartyTag;

class UnitPlayer : public BaseBattleUnit {
 public:
  using BaseBattleUnit::BaseBattleUnit;

  String RiderActiveSkillTreeId, TavrinActiveSkillTreeId, TagActiveSkillTreeId;
  Ref<BattleAccessorySkill> AccessorySkill;  // both are null until they are loaded
  Ref<BattlePotentialSkill> PotentialSkill;

  // A missing row is logged and ends the load; the unit keeps what it has, and gets the plain attack.
  // In raids `hasRecommendedPower` brings no further passive skills.
  void LoadPlayersTag(const Ref<CommonPartyTag>& partyTag, bool hasRecommendedPower, const String& partySkillTreeId);
  void LoadFriendsTag(const Ref<CommonRaidPartyTag>& raidPartyTag, bool hasRecommendedPower);

  // These replace the passive skills, and work outside a battle too.
  void LoadPassiveSkills(const Ref<CommonPartyTag>& partyTag, bool hasRecommendedPower, const String& partySkillTreeId);
  void LoadSupportPassiveSkills(const Ref<CommonRaidPartyTag>& raidPartyTag, bool hasRecommendedPower,
                                const String& partySkillTreeId);

  // Silver if the unit's tree lacks the skill.
  EnumBattleSkillLabel GetTagActiveSkillLabel(const String& skillId) const;
  EnumBattleSkillLabel GetRiderActiveSkillLabel(const String& skillId) const;
  EnumBattleSkillLabel GetTavrinActiveSkillLabel(const String& skillId) const;

 private:
  template <class Steps>
  void LoadTag(const CommonPartyTag& partyTag, Steps ownSteps);
  void LoadRecords(const CommonPartyTag& partyTag);
  void SetUnitParameter(const CommonAllParameter& parameter, const MasterTavrinRecord& tavrin);
  void LoadActiveSkills(const CommonPartyTag& partyTag);
  void LoadAccessorySkill(const List<String>& accessoryIdList);
  void LoadPotentialSkill(std::uint32_t potentialLevel);
  void SetSpCostChangesOfRules();
  void SetSpCostChangesOfBlessings();
};

}  // namespace velden
