// The totals of a tag's potential and accessory skills, in a battle.
#pragma once
#include "roster/accessories/total_effect_modal.h"

namespace velden {

class BattleAccessorySkillModal : public AccessoryTotalEffectModal {
 public:
  static constexpr auto PREFAB = "UI/Battle/Prefab/PotentialAndAccessorySkillModal";

 private:
  String GetSkillListText(const Ref<CommonPartyTag>& tagInfo, bool onlyOpenSlots) const override;
};

}  // namespace velden
